/*
 * Scans the camera's code in seven rounds through the platform's camera, noting the time, the
 * pictures and the longest pause of each. Then it opens the camera directly and times the library
 * alone on seven pictures. The medians of both parts go into the page title.
 */
import { decodeQR } from 'qr/decode.js'
import { createCamera } from '@platform/browser/camera'

const rounds = 7
const camera = createCamera()
const median = (numbers: number[]) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? NaN

/** From the camera's first picture on. */
const scan = (view: HTMLVideoElement) =>
  new Promise<{ ms: number; pictures: number }>((resolve, reject) => {
    let first: number | undefined
    let pictures = 0
    // The browser calls back for one picture only, so this registers itself again each time. The
    // clock starts at the first picture, which leaves out the opening of the camera.
    const count = () => {
      first ??= performance.now()
      pictures += 1
      view.requestVideoFrameCallback(count)
    }
    view.requestVideoFrameCallback(count)
    const stop = camera.scan({
      view,
      // This may come only after camera.scan has returned, because stop has no value before that.
      onCode: () => {
        stop()
        resolve({ ms: performance.now() - (first ?? NaN), pictures })
      },
      onProblem: (problem) => reject(new Error(problem)),
    })
  })

/** The longest time for which the page did nothing else. */
const watchPauses = () => {
  let longest = 0
  let last = performance.now()
  // Without a delay the timer runs every few milliseconds, so a longer gap is time in which the
  // page was held up. Runs at 100, 104 and 164 ms give a longest pause of 60.
  const timer = setInterval(() => {
    longest = Math.max(longest, performance.now() - last)
    last = performance.now()
  })
  return () => {
    clearInterval(timer)
    return longest
  }
}

/** What the library takes for the same picture by itself. */
const decodeBare = async (view: HTMLVideoElement) => {
  const { videoWidth: width, videoHeight: height } = view
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })
  context?.drawImage(view, 0, 0)
  const picture = context?.getImageData(0, 0, width, height)
  // Drawing the picture and reading its pixels are done by now, so only the decoding is timed.
  const start = performance.now()
  if (picture) decodeQR(picture)
  return performance.now() - start
}

async function openBareCamera() {
  const view = document.createElement('video')
  view.muted = true
  view.srcObject = await navigator.mediaDevices.getUserMedia({ video: { width: 1280, height: 720 } })
  await view.play()
  // Until a picture has been presented there may be nothing to draw.
  await new Promise((resolve) => view.requestVideoFrameCallback(resolve))
  return view
}

const results = []
for (let round = 0; round < rounds; round++) {
  const view = document.createElement('video')
  view.muted = true
  document.body.append(view)
  const endWatch = watchPauses()
  results.push({ ...(await scan(view)), longestPauseMs: endWatch() })
  view.remove()
}
const bareView = await openBareCamera()
const bareTimes = []
for (let round = 0; round < rounds; round++) bareTimes.push(await decodeBare(bareView))

document.title = JSON.stringify({
  pictures: median(results.map(({ pictures }) => pictures)),
  ms: median(results.map(({ ms }) => ms)),
  longestPauseMs: median(results.map(({ longestPauseMs }) => longestPauseMs)),
  bareMs: median(bareTimes),
})
