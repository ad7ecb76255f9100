import { markLaunched } from '@/store/launched'
import './taps'

/** Test files run side by side: what one does to the demo site must not reach another. */
const address = new URL(location.href)
address.searchParams.set('site', crypto.randomUUID())
history.replaceState(history.state, '', address)

markLaunched()
