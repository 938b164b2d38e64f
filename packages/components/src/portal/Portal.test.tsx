/*
 * Checks the portal's two ways in: Portal.Render, called from anywhere and ended by destroy, and
 * Portal.Body, which follows the component that mounts it. Both need a container of the same name
 * to be seen.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { portalLayers } from './createPortalLayers'
import { Portal } from './Portal'

afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('an element waits for its layer, keeps its state while others change, and goes when destroyed', () => {
  function Counter() {
    const [count, setCount] = useState(0)
    return <button onClick={() => setCount(count + 1)}>count {count}</button>
  }
  // Comes before the container on purpose: the element must be kept until its layer is mounted.
  const counter = Portal.Render('layer', <Counter />)
  render(<Portal.Container name="layer" />)
  fireEvent.click(screen.getByText('count 0'))

  let other = { destroy: () => undefined as void }
  act(() => void (other = Portal.Render('layer', <p>other</p>)))
  // Still count 1: adding a neighbour didn't mount the counter anew.
  expect(document.body.textContent).toBe('count 1other')
  act(() => other.destroy())
  expect(document.body.textContent).toBe('count 1')
  // Taken before destroying, since the layer's list no longer leads to the element afterwards.
  const [{ content }] = portalLayers.read('layer').elements
  act(() => counter.destroy())
  expect(document.body.textContent).toBe('')
  // React keeps the list for a while.
  expect(content.get()).toBeUndefined()
})

test('a body follows its owner and stays for its closing animation', () => {
  vi.useFakeTimers()
  const show = (text?: string) => (
    <>
      <Portal.Container name="layer" />
      {text && (
        <Portal.Body container="layer" destroyDelayMs={200}>
          {text}
        </Portal.Body>
      )}
    </>
  )
  const { rerender } = render(show('one'))
  rerender(show('two'))
  expect(document.body.textContent).toBe('two')
  // Only the body is unmounted here. Its container stays, so the text remains until the 200ms are
  // over: still there at 199, gone at 200.
  rerender(show())
  act(() => void vi.advanceTimersByTime(199))
  expect(document.body.textContent).toBe('two')
  act(() => void vi.advanceTimersByTime(1))
  expect(document.body.textContent).toBe('')
})
