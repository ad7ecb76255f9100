import type { CourseRecord, Lesson as LessonRecord } from '@/api/shopRecords'
import { type Belongings, belongingsOf, hasOnShelf } from '../members/belongings'
import { flag } from '../call'
import { summaryOf, type Viewer } from '../members/people'
import type { Member } from '../seed'
import { type Course, courseCover, courseRecord, courses, type Lesson } from '../seed/courses'
import { dateTime } from '../time'
import { planRecord, yuan } from '../sums'

const day = 86_400_000

export const courseById = (id: unknown) => courses.find(course => course.id === Number(id))

export const ownsCourse = ({ site, member }: Viewer, { id }: Pick<Course, 'id'>) =>
  !!member && belongingsOf(site, member).courses.has(id)

/** Gives a member a course. It no longer waits on their shelf to be bought. */
export function giveCourse(own: Belongings, id: number) {
  if (!own.courses.has(id)) own.courses.set(id, { bought: Date.now(), read: 0 })
  own.cart = own.cart.filter(({ course }) => course !== id)
}

function authorOf(viewer: Viewer, member: Member) {
  const { nickname, avatar, signature } = summaryOf(viewer, member)
  return { nickname, avatar, signature, summary: signature }
}

/** A course as its own page shows it, without the lessons of a column. */
export function courseDetail(viewer: Viewer, course: Course): CourseRecord {
  const { site, member } = viewer
  const own = member && belongingsOf(site, member)
  const author = site.member(course.by)
  return {
    ...courseRecord(course),
    ...(author && { author: authorOf(viewer, author) }),
    introduction: course.about,
    images: [courseCover(course, 1125)],
    ios_price: yuan(course.price),
    price_project: { item: course.plans.map(planRecord) },
    is_set: flag(own?.courses.has(course.id)),
    is_book_shelf: flag(own && hasOnShelf(own, course.id)),
    is_collect: flag(own?.collectedCourses.has(course.id)),
    create_time: dateTime(Date.now() - course.ago * day).slice(0, 10),
    read_count: course.views,
    product_count: course.lessons.length,
    seller_back: course.commission ?? 0,
    score_name: '积分',
    score: course.gives ?? 0,
  }
}

/** The fields that all lists of lessons have. Each call has its own name for whether a lesson is free to try. */
export const lessonRecord = ({ id, name, type, ago }: Lesson): LessonRecord => ({
  id,
  name,
  type,
  create_time: dateTime(Date.now() - ago * day).slice(0, 10),
})
