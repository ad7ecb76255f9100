/*
 * Checks how questionnaire records become writings and how these turn into requests again. One
 * record serves both as the question of a published post and, spread into the post itself, as a
 * draft. The tests compare the text of the first step and the settings of the last one separately,
 * since they are sent by different functions.
 */
import { expect, test } from 'vitest'
import type { EditablePost } from '@/api/records'
import { isOn } from '@/api/reply'
import { emptyWriting, type Writing, writingOf } from '../writing'
import { readersIn } from '../readers'
import { emptySurvey, settingsOf, type Survey, surveyTextOf } from './survey'

/**
 * Its id, 308, differs from the post's, 49, so a mix-up of the two would show.
 */
const questionnaire = {
  id: 308,
  title: '周末去哪儿',
  content: '一起定',
  image: '/public/a.jpg',
  fid: 1,
  end_time: 1_800_000_000,
  end_time_show: '2027-01-15 16:00',
  power_choose: 3,
  is_show: 1,
  anonymous: 1,
  is_anonymous: 1,
  is_edit_power: 1,
  allow_rely: 0,
  allow_rely_anonymous: 0,
  message_type: 2,
}
const forum = [{ id: 1, name: '户外徒步', logo: '' }]
const post = { id: 49, user: { uid: 1 }, forum, class_id: 5, title: '', question: questionnaire }
const published = writingOf(post as unknown as EditablePost, 11, false)

/**
 * A writing may have no survey, so an empty one fills in.
 */
const settings = ({ survey = emptySurvey(), ...writing }: Writing) =>
  settingsOf({ ...writing, survey }, survey, 308)

test('an edited questionnaire goes back as it was, and keeps the readers that nobody has changed', () => {
  expect(surveyTextOf(published)).toMatchObject({
    id: 308,
    title: '周末去哪儿',
    image: '/public/a.jpg',
    fid: 1,
  })
  // The text fields go with the first step and the nameless flag with the byline, while
  // end_time_show is only for display. What remains must come back unchanged, without any fields
  // for departments or members.
  const { title: _, content, image, fid, end_time_show, anonymous, ...same } = questionnaire
  expect(settings(published)).toEqual(same)
  expect(published.isNameless).toBe(isOn(anonymous))
})

/**
 * Without a question the record itself is read as the questionnaire, so 7 becomes the id of the
 * survey.
 */
const draft = writingOf(
  { ...post, ...questionnaire, id: 7, question: undefined } as unknown as EditablePost,
  11,
  true,
)
test('a draft that is gone on with stays one until it is published', () => {
  // The draft flag is 1 although the caller doesn't ask for it, because the writing is a draft
  // without a post id.
  expect(surveyTextOf(draft)).toMatchObject({
    id: 7,
    title: '周末去哪儿',
    image: '/public/a.jpg',
    fid: 1,
    draft: 1,
  })
})

const write = (writing: Partial<Writing>, survey: Partial<Survey> = {}): Writing => ({
  ...emptyWriting(11),
  ...writing,
  survey: { ...emptySurvey(), ...survey },
})
const [departments, members] = [[{ id: 2 }], [{ uid: 8 }]]

// Departments alone go with power_choose 0, but a named member leaves it undefined. In the last
// case closed comments win: nameless ones are sent as 0 even though they are switched on.
test.each<[string, Writing, object]>([
  ['for everybody', write({}), { power_choose: 0, answer_department_power: '', answer_uid_power: '' }],
  [
    'for a department',
    write({ readers: { group: 'everybody', members: [], departments } }),
    { power_choose: 0, answer_department_power: '2', answer_uid_power: '' },
  ],
  [
    'for a department and a member',
    write({ readers: { group: 'everybody', members, departments } }),
    { power_choose: undefined, answer_department_power: '2', answer_uid_power: '8' },
  ],
  ['for followers', write({ readers: readersIn('followers') }), { power_choose: 4, answer_uid_power: '' }],
  [
    'for everybody after an edit',
    { ...published, readers: readersIn('everybody') },
    { power_choose: 0, answer_department_power: '', answer_uid_power: '' },
  ],
  [
    'without comments',
    write({ closesComments: true, takesNamelessComments: true }),
    { allow_rely: 0, allow_rely_anonymous: 0 },
  ],
])('sends a questionnaire %s', (_, writing, expected) => expect(settings(writing)).toMatchObject(expected))
