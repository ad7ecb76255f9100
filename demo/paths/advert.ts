/*
 * Answers the app's calls for adverts from fixed tables. A position number selects rows, and each
 * row becomes a banner in two sizes with the address that it opens. Only position 2 depends on who
 * is asking. The advert shown at opening is built separately and takes its logo from the site's
 * configuration.
 */
import { type Paths, ok } from '../call'
import { isNew } from '../seed/members'
import { type Subject, banner } from '../pictures'
import { knownCourses, knownForums, knownGoods, knownPosts, knownTopics } from '../seed/known'

/**
 * The rows are taken apart by position, so the order of the three parts matters: the words and the
 * subject go into the banner, the url into the link.
 */
type Row = [text: string, subject: Subject, url: string]

const forum = (id: number) => `/packageA/forum-detail/normal?fid=${id}`
const course = (id: number, type: number) => `/packageC/columnsDetails/columnsDetails?id=${id}&type=${type}`

/** Adverts by position. Where there are none, the app shows nothing. */
const places: Record<number, Row[]> = {
  1: [
    ['周末，去山里走走', 'mountains', forum(knownForums.hiking)],
    ['今晚吃什么？晒出你的一餐', 'noodles', `/packageA/topic/topic-detail?id=${knownTopics.dinner}`],
    ['城市街拍征集', 'city', forum(knownForums.street)],
  ],
  2: [['新人报到，领 50 积分', 'fields', '/user/sign-in/task-center?tab=3']],
  3: [['阳台党集合', 'balcony', forum(knownForums.balcony)]],
  4: [['把你的一周写下来', 'coffee', '/packageB/publish/publish-select']],
  5: [['每日签到，连续七天有惊喜', 'lake', '/user/sign-in/sign-in']],
  6: [
    ['手冲咖啡壶，上新', 'coffee', '/packageB/product/product?id=1'],
    ['出门，从一只背包开始', 'mountains', '/packageB/product/list?sid=212'],
  ],
  7: [
    ['厨房好物节', 'dish', '/packageB/product/list?sid=1'],
    ['一壶四杯，带着走', 'cup', ''],
  ],
  8: [['满 199 减 30', 'bread', '/packageB/coupon-page/coupon']],
  11: [['跟着沈老师看地理', 'snow', course(knownCourses.column, 0)]],
  12: [['二十道老火汤', 'dish', course(knownCourses.film, 3)]],
  14: [['等不及凑人？整点有秒杀', 'night', '/packageB/seckill/list']],
  15: [['没抢到？凑齐三个人也便宜', 'coffee', '/packageB/group/list']],
  200: [['今日时运，测一测', 'night', '/packageD/blind-box/luck']],
  201: [['积分也能换大奖', 'giftBox', '/packageD/blind-box/gem-list']],
  202: [['拆一只，给周末', 'giftBox', '/packageD/blind-box/detail?id=1']],
  13: [['认证之后，名字旁多一枚徽章', 'books', '/packageC/renzheng/detail?id=1']],
}

/** Shown to older members in the place where new ones are promised their first points. */
const forOlderMembers: Row[] = [['今天的任务做完了吗？', 'fields', '/user/sign-in/task-center']]

/**
 * Width and height of the smaller picture, for positions that differ from the usual 720 by 350.
 */
const sizes: Record<number, [width: number, height: number]> = {
  2: [720, 200],
  4: [700, 200],
  5: [700, 200],
  8: [720, 200],
  11: [720, 200],
  14: [700, 200],
  15: [700, 200],
  202: [702, 200],
}

/**
 * Clicks and views are acknowledged, but nothing is stored.
 */
const counted = () => ok({ info: '操作成功' })

export const advert: Paths = {
  'vyapi/adv/adv': ({ fields, member }) => {
    // A missing type becomes NaN, which matches no position and so gives an empty list.
    const type = Number(fields.type)
    // Visitors who aren't logged in see the same row as new members, since the test needs a
    // member.
    const rows = type === 2 && member && !isNew(member) ? forOlderMembers : places[type]
    // Position 2 gives 720 by 200, and its `pic` is drawn at twice that, 1440 by 400. Position 1
    // has no entry, so it gets 720 by 350 and 1440 by 700.
    const [width, height] = sizes[type] ?? [720, 350]
    // Ids join position and index: the second advert of position 7 is 701. That same row is picked
    // out by its index below to open goods, so reordering the rows of position 7 would move the
    // link to another advert.
    return ok(
      (rows ?? []).map(([text, subject, url], index) => ({
        id: type * 100 + index,
        type: 1,
        pic: banner(text, subject, width * 2, height * 2),
        pic_350_150: banner(text, subject, width, height),
        platform: [3, 4],
        link_url: { url },
        // Some adverts name goods in place of an address.
        ...(type === 7 && index === 1 && { jump_page: 2, jump_id: knownGoods.plans, link_url: { url: '' } }),
      })),
    )
  },
  'vyapi/adv/click_census': counted,
  'vyapi/adv/exposure_census': counted,

  'vyapi/adv/get_open_adv': ({ site }) =>
    ok({
      status: 1,
      time: 3,
      cover: banner('认真生活的人，都在这里', 'lake', 1080, 1920),
      logo: site.configuration.logo,
      url: { url: `/packageA/post-page/post-page?id=${knownPosts.article}`, target: '' },
    }),
  // A table advert covers the home tab at every launch, so there is none until a test or a developer answers one.
  'vyapi/adv/get_open_list': () => ok([]),
  'vyapi/user/getUniAdList': () => ok({ data: [] }),
}
