import { type Component, type FunctionalComponent, h } from 'vue'
import type { Id } from '@/api/reply'
import MemberPage from '@/ui/members/MemberPage.vue'

/** A page that is built once a member has logged in, and anew for the next one. */
export const builtForMembers =
  (page: Component, buyers?: boolean): FunctionalComponent =>
  () =>
    h(MemberPage, { own: true, buyers }, { default: ({ uid }: { uid: Id }) => h(page, { key: uid }) })
