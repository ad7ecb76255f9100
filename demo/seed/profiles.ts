import { photo, subjects } from '../pictures'

/** The part of a member that only their card shows. */
interface Profile {
  pictures: { id: number; path: string }[]
  school: { name?: string; schoolUser?: boolean }
  company: { name?: string; credit_no?: string }
  /** The members who have opened the card, the latest last. */
  visitors: Set<number>
}

const pictures = (count: number) =>
  subjects.slice(0, count).map((subject, index) => ({
    id: 60_000 + index,
    path: photo(subject, 1080, index % 2 ? 1440 : 810, 40 + index),
  }))

export const noProfile = (): Profile => ({ pictures: [], school: {}, company: {}, visitors: new Set() })

/** By uid. */
export const seedProfiles = () =>
  new Map<number, Profile>([
    [
      1,
      {
        pictures: pictures(9),
        school: { name: '浙江林业大学', schoolUser: false },
        company: { name: '杭州澜汀文化传播有限公司', credit_no: '91330100MA00000001' },
        visitors: new Set([12, 9, 7, 4, 3, 6]),
      },
    ],
    [6, { ...noProfile(), pictures: pictures(2), school: { name: '大理自由大学', schoolUser: true } }],
  ])
