/*
 * Serves the frequently asked questions: a page of ids and titles, or one whole question by its
 * id.
 */
import { type Paths, ok, pageOf, refuse } from '../call'
import { questions } from '../help'

export const help: Paths = {
  'vyapi/user/faq_list': ({ fields }) =>
    ok(pageOf(questions, fields).map(({ id, title }) => ({ id, title }))),
  'vyapi/user/faq': ({ fields }) => {
    const question = questions.find(({ id }) => id === Number(fields.id))
    return question ? ok(question) : refuse('问题不存在')
  },
}
