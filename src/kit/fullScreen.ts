/** On an iPhone only the video itself can fill the screen, with the system's own controls. */
type Video = HTMLVideoElement & { webkitEnterFullscreen?: () => void }

/** Fills the screen with a video and its controls, on its side if it is wide; or leaves that again. */
export async function toggleFullScreen(player: HTMLElement, video: Video) {
  if (document.fullscreenElement) return document.exitFullscreen()
  if (!('requestFullscreen' in player)) return video.webkitEnterFullscreen?.()
  await player.requestFullscreen()
  try {
    if (video.videoWidth > video.videoHeight) await screen.orientation.lock('landscape')
  } catch {
    // Where the browser can't turn the picture, the member turns the phone.
  }
}
