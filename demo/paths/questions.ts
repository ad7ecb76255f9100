/*
 * Handles accepting an answer, pricing a look at it, and inviting members to answer. The handlers
 * look up a post from the call's fields and refuse in words when it can't be used. What is decided
 * is written on the post's own `question` object, so a later call sees it: an answer has to be
 * accepted before a look at it can be priced. Balances and wallets are read from the shop, and
 * members are told through notices.
 */
import { freeToRead, inTokens, kindName, scoreTypes, takeAtOnce } from '../community/bounties'
import { type Paths, flag, loggedIn, ok, pageOf, refuseInWords } from '../call'
import { commentById } from '../community/comments'
import { balanceOf, hasWallet, scoresOf } from '../shop/money'
import { tell } from '../members/notices'
import { summaryOf } from '../members/people'
import { isOwn, postById } from '../community/posts'
import { ids } from '../community/writing'

export const answering: Paths = {
  'vyapi/answer/acceptAnswer': call => {
    loggedIn(call)
    const comment = commentById(call.site, call.fields.answerId)
    // The post is reached through the answer, so a missing answer, a missing post and a post
    // without a question all end in the same refusal.
    const post = comment && postById(call, comment.post)
    if (!comment || !post?.question) return refuseInWords('该回答已被删除')
    if (!isOwn(call, post)) return refuseInWords('只有提问者可以采纳回答')
    if (post.question.accepted) return refuseInWords('该问题已采纳过回答')
    // Set before the payout. Together with the check above it lets a question pay its reward once,
    // since a second call finds `accepted` filled.
    post.question.accepted = comment.id
    const { reward = 0, rewardIn = 1 } = post.question
    const answerer = call.site.member(comment.by)
    // When the answerer can't be found the acceptance still stands, but nothing is paid and nobody
    // is told.
    if (answerer) {
      // The amount is negated because this pays out through a function that takes: a reward of 50
      // goes in as -50.
      takeAtOnce(call.site, answerer, rewardIn, -reward, `回答被采纳：${post.title}`, 21)
      const content = `你对「${post.title}」的回答被采纳了${reward ? `，悬赏 ${reward}${kindName(call.site, rewardIn)} 已到账` : ''}。`
      tell(call.site, answerer.uid, {
        title: '回答被采纳',
        content,
        route: 'question_detail',
        link_id: post.id,
      })
    }
    return ok({ info: '采纳成功' })
  },

  'vyapi/answer/getUserScore': call => {
    const member = loggedIn(call)
    const tokens = balanceOf(call.site, member, 'tokens')
    const { score1, score2 } = scoresOf(call.site, member)
    return ok({
      openScore: 1,
      openMoney: call.site.configuration.questionConfig?.award_type?.open_money,
      scoreType: scoreTypes,
      scoreInfo: { score1, score2 },
      wallet: { token_ios: tokens, token_other: tokens },
      isWalletOpen: flag(hasWallet(call.site, member)),
    })
  },
  'vyapi/answer/getUserScoreAnswer': call => {
    const { site, fields } = call
    const accepted = commentById(site, postById(call, fields.tid)?.question?.accepted)
    const answerer = site.member(accepted?.by)
    return ok({
      openScore: 1,
      openMoney: site.configuration.questionConfig?.award_type?.open_money,
      scoreType: scoreTypes.map(({ id, name }) => ({ id, name })),
      selfWalletOpen: flag(hasWallet(site, loggedIn(call))),
      acceptWalletOpen: flag(hasWallet(site, answerer)),
    })
  },
  'vyapi/answer/setLook': call => {
    const { site, fields } = call
    const question = postById(call, fields.tid)?.question
    if (!question?.accepted) return refuseInWords('采纳回答后才能设置围观')
    const [lookIn, look] = [Number(fields.lookScoreType), Number(fields.lookScore)]
    // `look` has three states: undefined is closed, 0 is open for free, and another number is the
    // price in the kind `lookIn`.
    if (!Number(fields.isOpen)) question.look = undefined
    else if (lookIn === freeToRead) question.look = 0
    else {
      const { questionConfig: limits = {} } = site.configuration
      const [least, most] =
        lookIn === inTokens
          ? [limits.vyapi_question_look_money_min, limits.vyapi_question_look_money_max]
          : [limits.vyapi_question_look_score_min, limits.vyapi_question_look_score_max]
      // Written as a negated range so that NaN is refused too: a price of "abc" or a missing limit
      // fails both comparisons. Both ends of the range are allowed.
      if (!(look >= Number(least) && look <= Number(most)))
        return refuseInWords(`围观费用需在${least}~${most}之间`)
      Object.assign(question, { look, lookIn })
    }
    return ok('设置成功')
  },

  'vyapi/answer/getInviteUser': call => {
    const { site, fields } = call
    const { uid } = loggedIn(call)
    const keyword = String(fields.keyword ?? '')
    // A keyword searches all nicknames except the caller's own. Without one, the list is the
    // members the caller follows.
    const found = site.community.members.filter(member =>
      keyword ? member.uid !== uid && member.nickname.includes(keyword) : site.follows.has(uid, member.uid),
    )
    // Their names and no more.
    return ok(
      pageOf(found, fields).map(member => {
        const { nickname, avatar, real_name, is_show_dep, is_red, grade } = summaryOf(call, member)
        return { uid: member.uid, nickname, avatar, real_name, is_show_dep, is_red, grade }
      }),
    )
  },
  'vyapi/answer/inviteAnswer': call => {
    const post = postById(call, call.fields.tid)
    // A post still carrying `review` is refused, so nobody is invited to it.
    if (!post?.question || post.review) return refuseInWords('问题尚未审核通过')
    const invited = ids(call.fields.uids)
    const content = `${loggedIn(call).nickname}邀请你回答「${post.title}」`
    for (const uid of invited)
      tell(call.site, uid, { title: '邀请回答', content, route: 'question_detail', link_id: post.id })
    return ok(`已邀请${invited.length}位用户`)
  },
}
