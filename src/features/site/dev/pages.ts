import type { Component } from 'vue'

const pages: Record<string, () => Promise<{ default: Component }>> = {}
if (import.meta.env.DEV) pages['dev/components'] = () => import('./ComponentsPage.vue')
export default pages
