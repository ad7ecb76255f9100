interface Preview {
  setToken: (access: { token: string }) => void
  destroy: () => void
}

declare global {
  interface Window {
    /** The script of the document service; a site that uses it loads it together with the app. */
    aliyun?: { config: (place: { mount: HTMLElement; url: string }) => Preview }
  }
}

/** Lets the document service draw a file into an element. Gives a function that ends it; nothing without a service. */
export function drawDocument(mount: HTMLElement, url: string, token: string) {
  const preview = window.aliyun?.config({ mount, url })
  preview?.setToken({ token })
  return (
    preview &&
    (() => {
      preview.destroy()
      // The service may have drawn outside the element.
      document.querySelector('.web-office-default-container')?.remove()
    })
  )
}
