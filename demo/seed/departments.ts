interface Department {
  id: number
  name: string
  /** The department above this one; 0: none. */
  above: number
  /** Uids. */
  members: number[]
}

/** The organisation, three levels deep: two of its departments share a name, and one has many people. */
export const departments: Department[] = [
  { id: 1, name: '产品中心', above: 0, members: [28] },
  { id: 2, name: '设计中心', above: 0, members: [29] },
  { id: 3, name: '运营中心', above: 0, members: [30] },
  { id: 11, name: '体验组', above: 1, members: [28, 12] },
  { id: 21, name: '活动组', above: 2, members: [29, 7] },
  { id: 31, name: '活动组', above: 3, members: [30, 6] },
  {
    id: 32,
    name: '志愿者',
    above: 3,
    members: [3, 4, 5, 8, 10, 11, 14, 15, 16, 17, 18, 20, 22, 23, 24, 25, 26, 39],
  },
  { id: 33, name: '客服组', above: 3, members: [] },
  { id: 311, name: '城市领队', above: 31, members: [3, 6, 10] },
]
