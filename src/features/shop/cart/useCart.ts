import { computed, onBeforeUnmount, reactive, ref, watch } from 'vue'
import { changeCartNum, getCartList, removeCart } from '@/api/mall'
import { isRunning } from '@/api/recordRules'
import { isLost, isOk, reasonOf, type Reply, wordsOf } from '@/api/reply'
import type { CartLine } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { onPullDown, onVisit, usePage } from '@/kit/page'
import { emit, on } from '@/store/events'
import { type CountedLine, seenCart } from '@/store/shopCounts'
import { watchMember } from '@/api/session'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { unlessLeft } from '@/ui/unlessLeft'
import { memberPriceOf, mostPieces, piecesOf, totalOf } from './cartRules'

/** The member's cart. A tap shows at once; the back end is told afterwards. */
export function useCart() {
  emit('leadsTo', ['/packageB/order/createOrder'])
  const store = useStore()
  const page = usePage()
  const { query } = page
  const isMember = computed(() => isRunning(store.userInfo.member_info))
  const copy = seenCart()
  const lines = ref<CountedLine[]>()
  let isTold = false
  const problem = ref('')
  /** The lines that the member has unticked. All others are ordered. */
  const unticked = reactive(new Set<number>())

  /** Lines that "buy again" has just put here: they stand first, and only they are ticked. */
  const boughtAgain = (query.buyAgainIds ?? '').split(',').filter(Boolean)
  const isAgain = ({ id }: CartLine) => boughtAgain.includes(String(id))
  const known = copy.get()
  // The kept copy doesn't have the lines of "buy again". An empty one may be wrong by now: it isn't shown either.
  if (known?.length && !boughtAgain.length) lines.value = known
  watch(lines, now => now && copy.set(now))

  function take(found: CartLine[]) {
    const others = found.filter(line => !isAgain(line))
    if (!lines.value && boughtAgain.length) for (const { id } of others) unticked.add(id)
    lines.value = [...found.filter(isAgain), ...others]
      .map(line => ({ ...line, cart_num: Number(line.cart_num) }))
      .map(line => (changing.has(line.id) ? { ...line, cart_num: wish(line) } : line))
  }

  /** Loads the cart, and tells the member nothing. */
  async function renew() {
    const isSame = watchMember()
    const reply = await getCartList()
    if (!isSame()) return
    isTold ||= isOk(reply)
    // Goods that the shop has deleted since may have left their line behind.
    if (isOk(reply)) take((reply.data.valid ?? []).filter(({ productInfo }) => productInfo))
    return reply
  }

  async function load() {
    problem.value = ''
    const reply = await renew()
    if (!reply || isOk(reply)) return true
    if (!lines.value) problem.value = reasonOf(reply)
    else if (page === topPage.value) toast(wordsOf(reply))
    return false
  }
  onVisit(load)
  onPullDown(load)
  on('cartChanged', () => void load())
  let isLeft = false
  onBeforeUnmount(() => (isLeft = true))

  /** Call it once the back end has taken a change. A cart that was opened anew meanwhile still shows what was before. */
  function changed() {
    if (isLeft) emit('cartChanged')
    void store.refreshCartNum()
  }

  // Changing how many

  /** Changes on their way, by line. They end with `false` when the back end has refused the wished number. */
  const changing = new Map<number, Promise<boolean>>()
  /** Lines whose last answer got lost: the back end may have either number. */
  const unsure = new Set<number>()
  const wish = ({ id, cart_num }: CountedLine) =>
    lines.value?.find(line => line.id === id)?.cart_num ?? cart_num

  /** Sends the last wished number. After a refusal the line shows again what the back end has. */
  async function send(line: CountedLine, known: number) {
    const { id } = line
    let refusal: Reply | undefined
    try {
      for (let sent = unsure.has(id) ? undefined : known; !refusal && wish(line) !== sent;) {
        const cartNum = wish(line)
        const reply = await changeCartNum({ cartId: id, cartNum })
        if (isLost(reply)) unsure.add(id)
        else unsure.delete(id)
        if (isOk(reply)) sent = known = cartNum
        else if (wish(line) === cartNum) refusal = reply
      }
    } finally {
      changing.delete(id)
    }
    changed()
    if (!refusal) return true
    toast(wordsOf(refusal))
    setPieces(line, known)
    // The goods may be sold out, or gone from the cart on another phone.
    void renew()
    return false
  }

  function setPieces({ id }: CountedLine, pieces: number) {
    lines.value = lines.value?.map(line => (line.id === id ? { ...line, cart_num: pieces } : line))
  }

  function tell(line: CountedLine, pieces: number) {
    setPieces(line, pieces)
    if (!changing.has(line.id)) changing.set(line.id, send(line, line.cart_num))
  }

  // Choosing and removing

  /** Lines that the member has removed, until the back end has answered. */
  const leaving = reactive(new Set<number>())
  const shown = computed(() => lines.value?.filter(({ id }) => !leaving.has(id)))
  const available = computed(() => (shown.value ?? []).filter(line => mostPieces(line) > 0))
  const chosen = computed(() => available.value.filter(({ id }) => !unticked.has(id)))
  const allChosen = computed(() => !!chosen.value.length && chosen.value.length === available.value.length)

  /** Takes lines out of sight at once; those that the back end keeps come back. */
  async function remove(gone: CountedLine[]) {
    const ids = gone.map(({ id }) => id)
    for (const id of ids) leaving.add(id)
    try {
      const reply = await removeCart({ ids: ids.join() })
      if (isOk(reply)) {
        lines.value = lines.value?.filter(({ id }) => !ids.includes(id))
        changed()
      } else {
        toast(wordsOf(reply))
        // They may have been removed all the same.
        await renew()
      }
    } finally {
      for (const id of ids) leaving.delete(id)
    }
  }

  return reactive({
    /** How many goods of "buy again" can't be bought any more. */
    missing: Number(query.missing) || 0,
    lines: shown,
    problem,
    load,
    change: (line: CountedLine, pieces: number) => pieces !== line.cart_num && tell(line, pieces),
    allChosen,
    isChosen: (line: CountedLine) => chosen.value.includes(line),
    memberPrice: (line: CountedLine) => memberPriceOf(line, isMember.value),
    total: computed(() => totalOf(chosen.value, isMember.value)),

    toggle({ id }: CountedLine) {
      if (!unticked.delete(id)) unticked.add(id)
    },
    toggleAll() {
      const leaves = allChosen.value
      for (const { id } of available.value)
        if (leaves) unticked.add(id)
        else unticked.delete(id)
    },

    // The next line moves up at once: the second half of a double tap would remove it.
    remove: singly(
      (line: CountedLine) => remove([line]),
      ({ id }) => id,
    ),
    async clear() {
      const content = '挑了这么久真的忍心清空么？'
      if (await ask({ content, confirmText: '清空' })) await remove(shown.value ?? [])
    },

    async checkOut() {
      // What the phone has kept may be sold out by now.
      if (!isTold && !(await unlessLeft(load()))) return
      if (!chosen.value.length) return toast('请选择商品')
      const ids = chosen.value.map(({ id }) => id).join()
      for (const line of chosen.value)
        if (piecesOf(line) !== line.cart_num || unsure.has(line.id)) tell(line, piecesOf(line))
      const agreed = await unlessLeft(Promise.all(changing.values()))
      // After a refusal the order would have other numbers than the cart has just shown.
      if (agreed && agreed.every(Boolean)) await push(toAddress('/packageB/order/createOrder', { ids }))
    },
  })
}
