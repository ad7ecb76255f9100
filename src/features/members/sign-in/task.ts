import type { Numeric } from '@/api/records'
import type { TaskRecord } from '@/api/signIn'

const whole = (value?: Numeric) => Number.parseInt(String(value))

/** How often the member has done what the task asks for. */
export const doneOf = (task: TaskRecord) => whole(task[task.jifenflag]) || 0
export const isFinished = (task: TaskRecord) => whole(task[task.jifenflag]) >= whole(task.require)

/** Whether the task shows here: one with adverts belongs to other apps of the site. */
export const isListed = ({ jifenflag }: TaskRecord) => jifenflag !== 'REWARD_VIDEO_1'
export const isAdvert = ({ jifenflag }: TaskRecord) => jifenflag === 'guankanguanggao'
