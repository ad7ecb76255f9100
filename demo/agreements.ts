/**
 * Turns plain Chinese texts into HTML strings, once, when the module loads. The helper makes one
 * h3 of the heading and a p of each further argument, with nothing between them, so a heading with
 * two texts gives three elements in a row. Longer agreements join an opening paragraph and several
 * such articles into one string, short ones are a single article, and the web page puts articles
 * straight into its template. Texts go in unescaped, so a character such as an ampersand has to be
 * written as HTML. The helper is a constant and must stay above the lists that call it while
 * loading.
 */
const article = (heading: string, ...paragraphs: string[]) =>
  `<h3>${heading}</h3>${paragraphs.map(text => `<p>${text}</p>`).join('')}`

/** The user agreement and the privacy policy come first: the app knows them by their place, and all others by id. */
export const agreements = [
  {
    id: 1,
    name: '用户注册协议',
    content: [
      '<p>欢迎来到澜汀社区。注册和使用本社区，即表示你已阅读并同意下面的约定。</p>',
      article(
        '一、账号',
        '你可以用手机号或邮箱注册账号。账号归你本人使用，请妥善保管密码和验证码，不要出借或转让。',
        '发现账号被他人使用时，请尽快修改密码并联系我们。',
      ),
      article(
        '二、发布内容',
        '你发布的文字、图片和视频，著作权归你所有；你同意社区为展示、推荐和分享这些内容而使用它们。',
        '请不要发布违法、侵权、低俗、广告或恶意引战的内容。版主可以删除这类内容，情节严重的会被禁言。',
      ),
      article(
        '三、积分与付费内容',
        '签到、发帖和被推荐可以获得积分，规则以社区公布的为准。',
        '付费内容购买后即时可看，除内容无法打开外不支持退款。',
      ),
      article('四、注销', '你可以随时在“设置—账号与安全”里申请注销账号，注销后内容会匿名保留。'),
    ].join(''),
  },
  {
    id: 2,
    name: '隐私政策',
    content: [
      '<p>我们只收集提供服务所必需的信息，并且告诉你用在哪里。</p>',
      article(
        '一、我们收集什么',
        '注册时：手机号或邮箱。发布内容时：你主动上传的文字、图片、视频和附件。',
        '为了显示 IP 属地，我们会根据网络地址推算你所在的省份，不会获取精确位置。',
      ),
      article(
        '二、我们怎样使用权限',
        '相机和存储权限只在你拍摄、选择图片或视频时使用；通知权限用于提醒你有新的评论和私信。',
      ),
      article('三、谁能看到', '手机号和邮箱只有你自己能看到。我们不会把个人信息出售给任何人。'),
      article('四、你的选择', '你可以查看、更正、导出和删除自己的信息，也可以随时撤回授权。'),
    ].join(''),
  },
  {
    id: 12,
    name: '付费版块服务协议',
    content: article(
      '购买须知',
      '付费版块的内容由版主提供。购买后立即生效，有效期以购买页显示的为准。',
      '内容长期不更新或与介绍严重不符时，可以联系客服处理退款。',
    ),
  },
  {
    id: 13,
    name: '《圈子创建协议》',
    content: article(
      '创建者的责任',
      '圈子由创建者管理。请及时处理成员的申请和举报，不放任违法、侵权和骚扰的内容。',
      '长期无人管理的圈子，社区可以另选管理者或关闭。',
    ),
  },
  {
    id: 14,
    name: '账号注销须知',
    content: article(
      '注销前请确认',
      '账号内没有未完成的订单，钱包余额为零。',
      '注销后，昵称和头像会被清除，发布过的内容以匿名方式保留，积分和会员权益不再恢复。',
    ),
  },
]

/** The texts about the wallet. */
export const walletTexts = [
  {
    id: 1,
    name: '钱包服务协议',
    content: article(
      '余额与兰币',
      '余额可用于社区内的消费和打赏，也可以申请提现。兰币购买后只能在社区内使用，不能兑换成现金。',
      '请妥善保管支付密码，不要告诉任何人。',
    ),
  },
  {
    id: 2,
    name: '常见问题',
    content: article(
      '提现多久到账？',
      '审核通过后1至3个工作日。节假日顺延。',
      '忘记支付密码时，可用绑定的手机号码重新设置。',
    ),
  },
  {
    id: 5,
    name: '提现说明',
    content: article('到账时间', '审核通过后1至3个工作日到账。', '收款账号须与实名信息一致，否则会被退回。'),
  },
]

/** A web page of its own, which a task asks members to read. */
export const conventions = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>社区公约</title>
<style>body { margin: 24px 20px; color: #333; font: 16px/1.8 sans-serif } h1 { font-size: 22px }</style>
<h1>社区公约</h1>
<p>在这里的每个人，都是从一句“大家好”开始的。</p>
${article('一、好好说话', '先看完，再回复。可以不同意，不用嘲笑。')}
${article('二、写自己的东西', '转来的内容请注明出处，拍到别人的正脸请先问一声。')}
${article('三、不做生意', '二手东西可以送，可以换；广告和代购会被请出去。')}
${article('四、看到不对劲，告诉我们', '每条内容和评论都可以举报，管理员会收到。')}
</html>`
