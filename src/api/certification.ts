import { get, list, type Nothing, send, withId } from './call'
import type { AskedField, Named, Numeric } from './records'
import type { Flag, Id } from './reply'

/** The pages show no more than these. */
const firstPage = { always: { page: 1, page_num: 20 } }

interface Certifying extends Named {
  /** The member's own application, if there was one: 0 under review, 1 certified, -1 they may apply again. */
  status?: Numeric
}

/** A kind of certification that the site offers. */
export interface CertificationSummary extends Certifying {
  desc?: string
  image_150?: string
}
export const certificationTypes = get<Nothing, CertificationSummary[]>('/commonapi/Certification/cate_list', {
  ...firstPage,
  ...list,
})

export interface CertificationCondition {
  id: Id
  condition: {
    /** "rztj1" to "rztj7" */
    name: string
    desc?: string
    satisfy?: { status?: Flag | boolean }
  }
  condition_value?: Numeric
}

export interface CertificationType extends Certifying {
  /** HTML. */
  agreement?: string
  /** Every condition is met. */
  satisfy_status?: Flag | boolean
  cateconditions?: CertificationCondition[]
  cateprivileges?: { id: Id; privilege: { icon?: string; name: string; desc: string } }[]
}
export const certificationType = get<{ id: Id }, CertificationType>('/commonapi/Certification/cate', {
  complete: withId,
})

/** One thing that an application has to tell. An entry without a `field` is none. */
export interface ApplicationItem extends AskedField {
  is_must?: Flag
}
export const applicationItems = get<{ cate_id: Id }, ApplicationItem[]>(
  '/commonapi/Certification/cate_datum_list',
  list,
)
/** Sends each answer under the `field` of its item. */
export const sendApplication = send<{ cate_id: Id; [field: string]: Id }, { desc?: string }>(
  '/commonapi/Certification/entity_post',
  { csrf: true, yes: 'code' },
)

export const certificationQuestions = get<Nothing, { id: Id; title: string }[]>(
  '/commonapi/Certification/faq_list',
  { ...firstPage, ...list },
)
export const certificationAnswer = get<{ id: Id }, { title?: string; desc?: string }>(
  '/commonapi/Certification/faq',
  { empty: {} },
)
