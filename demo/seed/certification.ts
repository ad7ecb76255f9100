/*
 * Holds what the demo knows about certifications at the start: the kinds to apply for, the
 * applications already made and the answers to common questions. The kinds are put together from
 * shared blocks for agreement, conditions, privileges and form items, so a change to one block
 * shows in every kind that uses it. Their ids come from knownCertifications, which also ties the
 * applications to them.
 */
import type { ApplicationItem, CertificationType } from '@/api/certification'
import { photo, type Subject } from '../pictures'
import { knownCertifications, knownMembers } from './known'

export interface CertificationSeed {
  id: number
  name: string
  desc: string
  subject: Subject
  agreement?: string
  conditions?: [name: string, desc: string, value?: number][]
  privileges?: [name: string, desc: string, subject?: Subject][]
  items?: ApplicationItem[]
}

/**
 * `more` is spread last, so it can replace the defaults: an item is optional and has no tips
 * unless it says otherwise.
 */
const item = (
  field: string,
  name: string,
  form_type: string,
  more: Partial<ApplicationItem> = {},
): ApplicationItem => ({ field, name, form_type, is_must: 0, input_tips: '', ...more })

/**
 * The picture's address still begins with the placeholder from photo(), so this HTML is complete
 * only once an answer has filled it in.
 */
const agreement = `<h3>认证服务协议</h3>
<p>申请认证即表示您同意社区核对您提交的资料。资料只用于本次审核，不会公开。</p>
<p><img src="${photo('desk', 1600, 500)}" width="1600" height="500" style="width:1600px"></p>
<p>认证通过后，请以认证身份友善交流。详见<a href="/packageC/renzheng/qsDetail?id=1">审核需要多久</a>。</p>`

/**
 * The order counts: the kind for newcomers takes only the first entry. The last one has no
 * picture, which the type allows.
 */
const privileges: CertificationSeed['privileges'] = [
  ['认证徽章', '名字旁显示身份', 'flowers'],
  ['优先推荐', '内容更容易被看到', 'mountains'],
  ['专属客服', '工作日一小时内回复'],
]

/** Every kind of item that a form can have. */
const everything = [
  item('rztx', '认证名称', 'text', { is_must: 1, input_tips: '显示在名字旁，最多8个字' }),
  item('real_name', '真实姓名', 'text', { is_must: 1, input_tips: '与证件一致' }),
  item('mobile', '联系电话', 'mobile'),
  item('email', '工作邮箱', 'email'),
  item('years', '从业年限', 'number', { is_must: 1 }),
  item('income', '平均课时费（元）', 'floatnumber'),
  item('job', '职业', 'select', { is_must: 1, setting: '教师\r\n医生\r\n律师\r\n设计师\r\n' }),
  item('skills', '擅长领域', 'checkbox', { is_must: 1, setting: '写作\r\n摄影\r\n烘焙\r\n徒步\r\n木工' }),
  item('address', '工作地区', 'address', { is_must: 1 }),
  item('since', '入职日期', 'date'),
  item('call_at', '方便接听电话的时间', 'datetime'),
  item('paper', '职业证书', 'file', { is_must: 1, input_tips: '请上传清晰的彩色照片，四角完整' }),
  item('reason', '申请理由', 'textarea', { input_tips: '说说您希望在社区分享什么' }),
  item('other', '备用字段', 'a-kind-that-came-later', { is_must: 1 }),
  item('', '没有名称的字段', 'text', { is_must: 1 }),
]

const short = [item('real_name', '真实姓名', 'text', { is_must: 1 }), item('reason', '申请理由', 'textarea')]

/**
 * The third value is the number to reach, and is left out where something is either done or not.
 * rztj4 is missing on purpose of the list's use below: only the kind with every condition adds it,
 * with 30 days, and so has all seven.
 */
const tasks: CertificationSeed['conditions'] = [
  ['rztj1', '上传头像'],
  ['rztj2', '绑定手机号'],
  ['rztj3', '关注用户数达到', 1],
  ['rztj5', '发表评论数达到', 1],
  ['rztj6', '发布内容数达到', 1],
  ['rztj7', '绑定邮箱'],
]

const { ready, newcomers, everyCondition, inReview, certified, refused, plain } = knownCertifications

export const certificationSeeds: CertificationSeed[] = [
  {
    id: ready,
    name: '职业认证',
    desc: '教师、医生、律师等专业人士',
    subject: 'books',
    agreement,
    conditions: [
      ['rztj1', '上传头像'],
      ['rztj2', '绑定手机号'],
    ],
    privileges,
    items: everything,
  },
  {
    id: newcomers,
    name: '新人认证',
    desc: '完成新手任务即可申请',
    subject: 'fields',
    agreement,
    conditions: tasks,
    privileges: privileges.slice(0, 1),
    items: short,
  },
  {
    id: everyCondition,
    name: '创作者认证',
    desc: '长期在社区发布优质原创内容的作者，图文、视频均可，需要持续更新',
    subject: 'coffee',
    agreement,
    conditions: [...tasks, ['rztj4', '注册天数达到', 30]],
    privileges,
    items: short,
  },
  { id: inReview, name: '教师认证', desc: '在职教师', subject: 'desk', agreement, privileges, items: short },
  {
    id: certified,
    name: '学生认证',
    desc: '在校学生',
    subject: 'street',
    agreement,
    privileges,
    items: short,
  },
  { id: refused, name: '企业认证', desc: '公司与机构', subject: 'city', agreement, privileges, items: short },
  { id: plain, name: '兴趣认证', desc: '人人可以申请', subject: 'cat', agreement },
]

/** Applications by member and kind: "uid id". */
export const seedApplications = () =>
  new Map<string, { status: NonNullable<CertificationType['status']>; title: string }>([
    [`${knownMembers.member} ${inReview}`, { status: 0, title: '' }],
    [`${knownMembers.member} ${certified}`, { status: 1, title: '' }],
    [`${knownMembers.member} ${refused}`, { status: -1, title: '' }],
  ])

/**
 * Ids follow the position, starting at 1. The agreement links to id=1 for how long a review takes,
 * so that question has to stay first.
 */
export const certificationFaq = [
  ['审核需要多久？', '一般在 1 到 3 个工作日内完成，结果会通过系统通知告诉您。'],
  ['资料会公开吗？', '不会。除了认证名称，其他资料只用于审核。'],
  ['没有通过怎么办？', `按通知里的原因修改资料，就可以重新申请。<IMG src="${photo('desk', 1200, 800, 2)}">`],
].map(([title = '', text = ''], index) => ({ id: index + 1, title, desc: `<p>${text}</p>` }))
