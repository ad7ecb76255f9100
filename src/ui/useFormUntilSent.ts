import { computed } from 'vue'
import { isOk, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { usePage } from '@/kit/page'
import { useWritingUntilSent } from '@/store/keptWriting'
import { withSpinner } from '@/ui/withSpinner'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { singly } from './singly'
import { useGoingOn } from './useGoingOn'

interface Sending {
  /** Nothing is sent when something is missing; the member has been told what. */
  send: () => Promise<Reply | undefined> | undefined
  /** Called once the back end has taken the form. */
  leave: () => unknown
  /** In place of the back end's own words. */
  told?: () => string | undefined
}

/** Sends what a form holds. Once the back end has taken it, `drop` forgets it, and the page leaves. */
export function useSubmit({ send, leave, told, drop }: Sending & { drop: () => unknown }) {
  const goOn = useGoingOn()
  let isTaken = false
  return singly(async () => {
    const call = isTaken ? undefined : send()
    const reply = call && (await withSpinner(call))
    if (!reply) return
    if (!isOk(reply)) return checkContentViolation(reply) || toast(wordsOf(reply))
    isTaken = true
    toast(told?.() ?? wordsOf(reply))
    drop()
    await goOn(leave, { after: 1000 })
  })
}

/** The back end's name for each field of a form. `undefined`: the field isn't sent. */
type Names<Form> = { [Field in keyof Required<Form>]: string | undefined }
type Renamed<Form, To extends Partial<Names<Form>>> = {
  [Field in keyof Form as To[Field & keyof To] & string]: Form[Field]
}

function rename<Form extends object, To extends Partial<Names<Form>>>(
  form: Form,
  names: To,
): Renamed<Form, To>
function rename(form: object, names: Record<string, string | undefined>) {
  return Object.fromEntries(
    Object.entries(form).flatMap(([field, value]) => (names[field] ? [[names[field], value]] : [])),
  )
}

interface FormSending<Form, To extends Partial<Names<Form>>> extends Omit<Sending, 'send'> {
  /** The compiler asks for a name for each field, so that none is forgotten. */
  names: To & Names<Form>
  /** `fields()` gives what the form holds by now: it may change while its pictures are on their way. */
  send: (fields: () => Renamed<Form, To>) => ReturnType<Sending['send']>
}

/** A form that stays on the phone until the back end has taken it. Then the page leaves. */
export function useFormUntilSent<Form extends object, const To extends Partial<Names<Form>>>(
  about: string,
  empty: Form,
  { names, send, ...sending }: FormSending<Form, To>,
) {
  const name = `${usePage().route}-${about}`
  const { writing, open, drop } = useWritingUntilSent<Form>()
  open(name, empty)
  /** The form that the page shows. Once it was taken, it isn't kept any more, but the page still shows it. */
  const form = computed<Form>(before => writing.value ?? before ?? empty)

  return {
    form,
    isTaken: computed(() => !writing.value),
    drop: () => drop(name),
    submit: useSubmit({
      ...sending,
      send: () => send(() => rename(form.value, names)),
      drop: () => drop(name),
    }),
  }
}
