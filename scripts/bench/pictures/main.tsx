/*
 * Offers the page's driver one function on window, which mounts a list of pictures, waits frame by
 * frame until they are there, and takes the list down again. Nothing is kept between calls.
 */
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { Image } from '@components/image/Image'

const nextFrame = () => new Promise((done) => requestAnimationFrame(done))

/** Milliseconds until all pictures of a list are seen. */
async function timeList({ addresses, isBare }: { addresses: string[]; isBare: boolean }): Promise<number> {
  const host = document.body.appendChild(document.createElement('div'))
  const root = createRoot(host)
  const start = performance.now()
  flushSync(() =>
    root.render(
      addresses.map((address) =>
        isBare ? (
          <img key={address} src={address} alt="" style={{ display: 'block', width: 40, height: 40 }} />
        ) : (
          <Image key={address} src={address} size="$10" />
        ),
      ),
    ),
  )
  const pictures = [...host.querySelectorAll('img')]
  // A width above 0 means that the browser has the picture's size. A picture that never loads
  // keeps this waiting without end.
  while (!pictures.every(({ naturalWidth }) => naturalWidth > 0)) await nextFrame()
  // One more frame, so that painting the last picture counts too.
  await nextFrame()
  const ms = performance.now() - start
  flushSync(() => root.unmount())
  host.remove()
  return ms
}

Object.assign(window, { timeList })
