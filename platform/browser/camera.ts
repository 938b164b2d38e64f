/*
 * Plays a live picture, from a camera or a shared window, in the given element and passes frame
 * after frame to a code reader until it is stopped. `scan` returns its stop function at once while
 * the loop runs on by itself and reports through callbacks; both share `isOn`, the stream and the
 * reader. Whatever fails on the way ends in `fail`, which stops first and then names one problem.
 * A single picture gets a reader of its own and needs no stream.
 */
import type { Camera, CameraProblem, CameraSource } from '../ports/camera'
import type { CodePicture } from './codeReader/CodeRequest'
import { createCodeReader } from './codeReader/createCodeReader'
import { getHostGreeting } from './hostGreeting'
import { openSimulatedDevice } from './openSimulatedDevice'

/** Small enough to be read at once, and large enough for a full code. */
const pictureSize = { width: { ideal: 1280 }, height: { ideal: 720 } }

const problems: Partial<Record<string, CameraProblem>> = {
  NotAllowedError: 'refused',
  SecurityError: 'refused',
  NotFoundError: 'absent',
  OverconstrainedError: 'absent',
}

const open = async (source: CameraSource): Promise<MediaStream> => {
  // Pages that don't come from localhost or by https have none.
  if (!('mediaDevices' in navigator)) throw new DOMException('No camera for this page', 'NotFoundError')
  // The user chooses the window each time.
  if (source === 'window') return navigator.mediaDevices.getDisplayMedia({ video: true })
  // A bare `facingMode` is only a wish, so a machine with nothing but a front camera still opens.
  return navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment', ...pictureSize } })
}

const takePicture = async (view: HTMLVideoElement): Promise<CodePicture> =>
  'VideoFrame' in globalThis ? new VideoFrame(view) : createImageBitmap(view)

/** Of a window in which nothing moves, there is no next picture. */
const longestWaitMs = 200

const waitForNext = (view: HTMLVideoElement): Promise<unknown> =>
  new Promise((resolve) => {
    // Whichever comes first resolves the promise; the later call has no effect.
    setTimeout(resolve, longestWaitMs)
    if ('requestVideoFrameCallback' in view) view.requestVideoFrameCallback(resolve)
    else requestAnimationFrame(resolve)
  })

export const createCamera = (): Camera => ({
  openSimulatedDevice: getHostGreeting() ? () => openSimulatedDevice('#air-gap') : undefined,
  canSeeWindows: 'mediaDevices' in navigator && 'getDisplayMedia' in navigator.mediaDevices,
  isAllowed: async () => {
    try {
      return (await navigator.permissions.query({ name: 'camera' })).state === 'granted'
    } catch {
      // Not every browser tells.
      return false
    }
  },
  scan: ({ source = 'camera', view, onOpen, onCode, onProblem }) => {
    let stream: MediaStream | undefined
    let isOn = true
    const reader = createCodeReader()
    // May run twice: once before the stream is there, and again from `read` to end the tracks that
    // came too late.
    const stop = () => {
      isOn = false
      reader.close()
      stream?.getTracks().forEach((track) => track.stop())
      view.srcObject = null
    }
    const fail = (problem: CameraProblem) => {
      if (!isOn) return
      stop()
      onProblem(problem)
    }
    const read = async () => {
      // Started before the user is asked, so both waits overlap.
      const warm = reader.warmUp()
      stream = await open(source)
      // The user may have left while the browser asked.
      if (!isOn) return stop()
      stream.getVideoTracks()[0]?.addEventListener('ended', () => fail('taken'))
      view.srcObject = stream
      await warm
      await view.play()
      if (isOn) onOpen?.()
      while (isOn) {
        const text = await reader.read(await takePicture(view))
        // The stop may have come during the read. A code that stays in view is reported again for
        // every frame that shows it.
        if (isOn && text) onCode(text)
        await waitForNext(view)
      }
    }
    // A `NotAllowedError` gives 'refused'; a name that isn't in the table, such as
    // `NotReadableError`, gives 'taken'.
    read().catch((error: unknown) => fail((error instanceof Error && problems[error.name]) || 'taken'))
    return stop
  },
  readPicture: async (picture) => {
    const reader = createCodeReader()
    try {
      return await reader.read(await createImageBitmap(picture), { isPhoto: true })
    } catch {
      // A file that is no picture gives the same answer as a picture without a code.
      return undefined
    } finally {
      reader.close()
    }
  },
})
