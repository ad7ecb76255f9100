import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { startNavigation } from '@/kit/navigation'
import App from './app/App.vue'
import './app/base.css'
import { entryPage, routes } from './app/routes'

const devRoutes = import.meta.env.DEV && { 'dev/components': { title: '组件' } }
startNavigation({ ...routes, ...devRoutes }, entryPage)
createApp(App).use(createPinia()).mount('#app')
