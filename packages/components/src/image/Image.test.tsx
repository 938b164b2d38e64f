/*
 * Checks what stands in for a picture that is missing, failed, too large or still loading. No real
 * picture is needed: the tests fire the load and error events themselves and look at what is left
 * in the container.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { SizableText } from '../primitives/SizableText'
import { Image } from './Image'

// The last test switches to fake timers; restoring them here keeps them out of others even if it
// fails midway.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const fallback = (
  <Image.Fallback>
    <SizableText>none</SizableText>
  </Image.Fallback>
)
const picture = (uri?: string | null) => <Image source={{ uri }} fallback={fallback} />

test('without a picture the fallback stands in, until there is another one to try', () => {
  const { container, rerender } = render(picture(''))
  expect(screen.queryByText('none')).not.toBeNull()

  const image = () => container.querySelector('img')
  // With an address to try, the fallback makes way at once, before anything has loaded. `??
  // container` below only satisfies the types, as the image is expected to exist.
  rerender(picture('https://a.test/1.png'))
  expect(screen.queryByText('none')).toBeNull()
  fireEvent.error(image() ?? container)
  expect(image()).toBeNull()
  expect(screen.queryByText('none')).not.toBeNull()

  // A failure belongs to its address, so a new one must bring the image back.
  rerender(picture('https://a.test/2.png'))
  expect(image()?.src).toBe('https://a.test/2.png')
})

test('a picture too large for a phone’s memory is never drawn', () => {
  const { container } = render(picture('https://a.test/huge.png'))
  const image = container.querySelector('img')
  // Until the load event the size is unknown, so the image is in the page but clipped away
  // entirely.
  expect(image?.style.clipPath).toBe('inset(100%)')
  // The sizes are set by hand: 20,000 by 20,000 is 400 million pixels, about 1.6 GB at four bytes
  // each.
  for (const side of ['naturalWidth', 'naturalHeight']) {
    Object.defineProperty(image, side, { value: 20_000 })
  }
  fireEvent.load(image ?? container)
  expect(container.querySelector('img')).toBeNull()
  expect(screen.queryByText('none')).not.toBeNull()
})

test('what covers a loading picture waits for its delay, and goes when the picture is there', () => {
  vi.useFakeTimers()
  const { container } = render(
    <Image src="https://a.test/1.png">
      <Image.Loading delayMs={150}>
        <SizableText>wait</SizableText>
      </Image.Loading>
      {fallback}
    </Image>,
  )
  // Before the delay is over neither the cover nor the fallback shows, which spares a quick
  // picture the flicker.
  expect(container.textContent).toBe('')
  // The timer changes state, so it is advanced inside `act` to have the render done before the
  // next check.
  act(() => void vi.advanceTimersByTime(150))
  expect(container.textContent).toBe('wait')
  fireEvent.load(container.querySelector('img') ?? container)
  expect(container.textContent).toBe('')
})
