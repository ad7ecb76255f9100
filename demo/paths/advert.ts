import { type Paths, ok } from '../call'
import { type Subject, banner } from '../pictures'

type Row = [text: string, subject: Subject, url: string]

const post = (id: number) => `/packageA/post-page/post-page?id=${id}`

/** By position. The app leaves a place without adverts empty. */
const places: Record<number, Row[]> = {
  1: [
    ['周末，去山里走走', 'mountains', post(1)],
    ['今晚吃什么？晒出你的一餐', 'noodles', post(2)],
    ['城市街拍征集中', 'city', post(3)],
  ],
  2: [['新人报到，领 50 积分', 'fields', post(4)]],
  3: [['找到你的版块', 'forest', post(5)]],
  4: [['把你的一周写下来', 'coffee', '/packageB/publish/publish-select']],
  5: [['每日签到，连续七天有惊喜', 'lake', '/user/sign-in/sign-in']],
  6: [
    ['手冲咖啡壶，上新', 'coffee', '/packageB/product/product?id=1'],
    ['出门，从一只背包开始', 'mountains', '/packageB/product/list?sid=2'],
  ],
  7: [
    ['社区好物节', 'coffee', '/pages/mix-mall/index/index'],
    ['手作木器，慢慢挑', 'wood', '/pages/mix-mall/index/index'],
  ],
  8: [['满 199 减 30', 'bread', '/pages/mix-mall/index/index']],
  11: [['跟着沈老师看地理', 'snow', '/pages/mix-mall/index/knowledge']],
  12: [['二十道老火汤', 'dish', '/pages/mix-mall/index/knowledge']],
  14: [['凑齐三个人，就便宜', 'coffee', '/packageB/group/list']],
  15: [['整点开抢，手慢无', 'night', '/packageB/seckill/list']],
  200: [['今日时运，测一测', 'night', '/packageD/blind-box/luck']],
  201: [['积分也能换大奖', 'giftBox', '/packageD/blind-box/gem-list']],
  202: [['拆一只，给周末', 'giftBox', '/packageD/blind-box/detail?id=1']],
  13: [['认证之后，名字旁多一枚徽章', 'books', '/packageC/renzheng/detail?id=1']],
}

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

const counted = () => ok({ info: '操作成功' })

export const advert: Paths = {
  'vyapi/adv/adv': ({ fields }) => {
    const type = Number(fields.type)
    const [width, height] = sizes[type] ?? [720, 350]
    return ok(
      (places[type] ?? []).map(([text, subject, url], index) => ({
        id: type * 100 + index,
        type: 1,
        pic: banner(text, subject, width * 2, height * 2),
        pic_350_150: banner(text, subject, width, height),
        platform: [3, 4],
        link_url: { url },
        // Some name goods in place of an address.
        ...(type === 7 && index === 1 && { jump_page: 2, jump_id: 15, link_url: { url: '' } }),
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
      url: { url: post(1), target: '' },
    }),
  // A table advert covers the home tab at every launch, so there is none until a test or a developer answers one.
  'vyapi/adv/get_open_list': () => ok([]),
  'vyapi/user/getUniAdList': () => ok({ data: [] }),
}
