import { computed, onBeforeUnmount, reactive, ref, watch } from 'vue'
import { changeCartNum, getCartList, removeCart } from '@/api/mall'
import { isRunning } from '@/api/recordRules'
import { isLost, isOk, reasonOf, type Reply, wordsOf } from '@/api/reply'
import type { CartLine } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { onPullDown, onVisit, usePage } from '@/kit/page'
import { emit, on } from '@/store/events'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'
import { watchMember } from '@/api/tokens'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { memberPriceOf, mostOf, piecesOf, totalOf } from './cartRules'

type CountedLine = Omit<CartLine, 'cart_num'> & { cart_num: number }

/** The member's cart. Every tap counts at once, and the back end catches up behind it. */
export function useCart() {
  emit('leadsTo', ['/packageB/order/createOrder'])
  const store = useStore()
  const { query } = usePage()
  const goOn = useGoingOn()
  const isMember = computed(() => isRunning(store.userInfo.member_info))
  const copy = keptUntilLogout<CountedLine[]>('cart')
  const lines = ref<CountedLine[]>()
  let isTold = false
  const problem = ref('')
  /** Lines that aren't to be ordered now; whatever else lies in the cart is. */
  const left = reactive(new Set<number>())

  /** What was bought before stands first, and is alone to be ordered. */
  const again = (query.buyAgainIds ?? '').split(',').filter(Boolean)
  const isAgain = ({ id }: CartLine) => again.includes(String(id))
  const known = copy.get()
  // What the member has just bought anew isn't among them, and an empty cart may have been filled elsewhere.
  if (known?.length && !again.length) lines.value = known
  watch(lines, now => now && copy.set(now))

  function take(found: CartLine[]) {
    const others = found.filter(line => !isAgain(line))
    if (!lines.value && again.length) for (const { id } of others) left.add(id)
    lines.value = [...found.filter(isAgain), ...others]
      .map(line => ({ ...line, cart_num: Number(line.cart_num) }))
      .map(line => (changing.has(line.id) ? { ...line, cart_num: wish(line) } : line))
  }

  /** Quietly. */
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
    await launched
    if (!store.hasLogin) return true
    problem.value = ''
    const reply = await renew()
    if (!reply || isOk(reply)) return true
    if (lines.value) toast(wordsOf(reply))
    else problem.value = reasonOf(reply)
    return false
  }
  onVisit(load)
  onPullDown(load)
  onBeforeUnmount(on('refreshCartList', () => void load()))

  // Changing how many

  /** False: the back end has kept another number than was wished for. */
  const changing = new Map<number, Promise<boolean>>()
  /** Lines whose number the back end may have changed all the same: its answer got lost. */
  const unsure = new Set<number>()
  const wish = ({ id, cart_num }: CountedLine) =>
    lines.value?.find(line => line.id === id)?.cart_num ?? cart_num

  /** Sends the last number that was wished for, and goes back to what the back end knows when it refuses. */
  async function send(line: CountedLine, known: number) {
    const { id } = line
    let refusal: Reply | undefined
    for (let sent = unsure.has(id) ? undefined : known; !refusal && wish(line) !== sent;) {
      const cartNum = wish(line)
      const reply = await changeCartNum({ cartId: id, cartNum })
      if (isLost(reply)) unsure.add(id)
      else unsure.delete(id)
      if (isOk(reply)) sent = known = cartNum
      else if (wish(line) === cartNum) refusal = reply
    }
    changing.delete(id)
    void store.refreshCartNum()
    if (!refusal) return true
    toast(wordsOf(refusal))
    setPieces(line, known)
    // It may be sold out, or have left the cart on another phone.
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

  const available = computed(() => (lines.value ?? []).filter(line => mostOf(line) > 0))
  const chosen = computed(() => available.value.filter(({ id }) => !left.has(id)))
  const allChosen = computed(() => !!chosen.value.length && chosen.value.length === available.value.length)

  async function remove(gone: CountedLine[]) {
    const reply = await withSpinner(removeCart({ ids: gone.map(({ id }) => id).join() }))
    if (!isOk(reply)) {
      toast(wordsOf(reply))
      // They may be gone all the same.
      return void renew()
    }
    lines.value = lines.value?.filter(({ id }) => !gone.some(line => line.id === id))
    void store.refreshCartNum()
  }

  return {
    /** So many that were bought before can't be had now. */
    missing: Number(query.missing) || 0,
    lines,
    problem,
    load,
    change: (line: CountedLine, pieces: number) => pieces !== line.cart_num && tell(line, pieces),
    chosen,
    allChosen,
    isChosen: (line: CountedLine) => chosen.value.includes(line),
    memberPrice: (line: CountedLine) => memberPriceOf(line, isMember.value),
    total: computed(() => totalOf(chosen.value, isMember.value)),

    toggle({ id }: CountedLine) {
      if (!left.delete(id)) left.add(id)
    },
    toggleAll() {
      const leaves = allChosen.value
      for (const { id } of available.value)
        if (leaves) left.add(id)
        else left.delete(id)
    },

    remove: singly((line: CountedLine) => remove([line])),
    clear: singly(async () => {
      const content = '挑了这么久真的忍心清空么？'
      if (await ask({ content, confirmText: '清空' })) await remove(lines.value ?? [])
    }),

    checkOut: singly(async () => {
      // What the phone has kept may be sold out by now.
      if (!isTold && !(await withSpinner(load()))) return
      if (!chosen.value.length) return toast('请选择商品')
      const ids = chosen.value.map(({ id }) => id).join()
      for (const line of chosen.value)
        if (piecesOf(line) !== line.cart_num || unsure.has(line.id)) tell(line, piecesOf(line))
      const agreed = await withSpinner(Promise.all(changing.values()))
      // Else the order would hold other numbers than the cart has just shown.
      if (agreed.every(Boolean)) await goOn(() => push(toAddress('/packageB/order/createOrder', { ids })))
    }),
  }
}
