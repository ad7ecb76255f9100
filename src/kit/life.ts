/** Each move of the app to the background, closing it included. */
export const onAppHide = (listener: () => void) =>
  document.addEventListener('visibilitychange', () => document.hidden && listener())

/** Each return to the foreground; not the start. */
export const onAppShow = (listener: () => void) =>
  document.addEventListener('visibilitychange', () => document.hidden || listener())

/** Once the app has nothing else to do. */
export const whenIdle = (task: () => void) =>
  void ('requestIdleCallback' in window ? requestIdleCallback(task) : setTimeout(task, 1000))
