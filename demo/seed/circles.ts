import type { CircleFields } from '../../src/api/forums'
import { photo } from '../pictures'
import { knownForums, knownMembers } from './known'

/** A circle that a member has asked for; once approved, it is a forum. */
export interface Circle extends CircleFields {
  id: number
  by: number
  pid: number
  /** 0 free to join, 1 reviewed, 2 by invitation. */
  property: number
  /** 2 in review, 3 refused. */
  status: 2 | 3
}

export const circleClasses = ['邻里', '新朋友', '兴趣爱好', '同城活动', '学习打卡', '二手与交换', '家长']

export const circles = (): Circle[] => [
  {
    id: 201,
    by: knownMembers.member,
    name: '清晨遛狗团',
    title: '六点半，西门集合',
    pid: 1,
    summary: '住在附近、养狗、起得早的人。',
    logo: photo('dog', 300, 300, 4),
    background: photo('forest', 1184, 300, 4),
    content: '牵绳，捡屎。',
    property: 0,
    status: 2,
  },
  {
    id: 202,
    by: knownMembers.member,
    name: '慢读会',
    title: '一个月读一本，读不完也来',
    pid: 5,
    summary: '每月最后一个周日下午见面，聊聊这个月读了什么。',
    logo: photo('books', 300, 300, 6),
    background: '',
    content: '',
    property: 1,
    status: 3,
  },
]

/** Codes of invitation links. */
export const invitations: Record<string, { fid: number; reviewed?: true }> = {
  free: { fid: knownForums.cycling },
  reviewed: { fid: knownForums.workshop, reviewed: true },
  member: { fid: knownForums.neighbours },
  /** This circle is full. */
  full: { fid: knownForums.guides },
}
