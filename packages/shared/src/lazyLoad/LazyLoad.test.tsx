/*
 * Draws components made by `LazyLoad` with a mocked loader, and follows them from fallback to
 * content or to failure and retry. Empty async `act` calls let the loader's promise settle and
 * React draw the result.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { LazyLoad, type LoadFailureProps } from './LazyLoad'

const Greeting = ({ name }: { name: string }) => <p>Hello {name}</p>

test('the code is loaded once for all, and shown at once where it was loaded before', async () => {
  const loader = vi.fn(async () => ({ default: Greeting }))
  const Lazy = LazyLoad(loader, { fallback: <p>loading</p> })
  // Both are drawn before the code arrives and wait for the same promise.
  const { container } = render([<Lazy key="1" name="Ann" />, <Lazy key="2" name="Bob" />])
  expect(container.textContent).toBe('loadingloading')
  await act(async () => undefined)
  expect(container.textContent).toBe('Hello AnnHello Bob')

  // The state of a component drawn later starts with the loaded code, so no `act` is needed.
  render(<Lazy name="Cid" />)
  expect(screen.getByText('Hello Cid')).toBeDefined()
  expect(loader).toHaveBeenCalledOnce()
})

test('code that could not be loaded is loaded again: when it is wanted next, and when the user asks for it', async () => {
  const loader = vi.fn(async () => ({ default: Greeting }))
  // The first rejection meets `preload`, the second Ann's drawing; Bob's is the third call and
  // succeeds.
  loader.mockRejectedValueOnce(new Error('offline')).mockRejectedValueOnce(new Error('still offline'))
  const Failure = ({ error, onRetry }: LoadFailureProps) => <button onClick={onRetry}>{String(error)}</button>
  const Lazy = LazyLoad(loader, { Failure })

  await expect(Lazy.preload()).rejects.toThrow('offline')
  render(<Lazy name="Ann" />)
  await act(async () => undefined)
  screen.getByText('Error: still offline')
  render(<Lazy name="Bob" />)
  await act(async () => undefined)
  expect(screen.getByText('Hello Bob')).toBeDefined()
  // Bob's success doesn't redraw Ann; her retry then finds the code already loaded.
  await act(async () => void fireEvent.click(screen.getByText('Error: still offline')))
  expect(screen.getByText('Hello Ann')).toBeDefined()
})
