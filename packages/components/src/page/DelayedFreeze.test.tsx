import { act, cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { DelayedFreeze } from './DelayedFreeze'

afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('the page draws its latest data before it freezes, and thaws in the same render', () => {
  vi.useFakeTimers()
  const rendered: string[] = []
  function Page({ data }: { data: string }) {
    rendered.push(data)
    return <p>{data}</p>
  }
  const show = (freeze: boolean, data: string) => (
    <DelayedFreeze freeze={freeze} placeholder="frozen">
      <Page data={data} />
    </DelayedFreeze>
  )
  const { rerender } = render(show(false, 'one'))
  rerender(show(true, 'two'))
  expect(rendered.at(-1)).toBe('two')
  act(() => void vi.runAllTimers())
  expect(screen.getByText('frozen')).toBeDefined()
  rerender(show(true, 'three'))
  expect(rendered).not.toContain('three')
  rerender(show(false, 'four'))
  expect(screen.getByText('four')).toBeDefined()
})
