import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'

/** A component whose code comes after the page's own. While the network is lost, it is asked for again and again. */
export const later = <Part extends Component>(loader: AsyncComponentLoader<Part>) =>
  defineAsyncComponent({ loader, onError: (_, retry) => setTimeout(retry, 2000) })
