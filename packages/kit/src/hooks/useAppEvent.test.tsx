import { act, render } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { DelayedFreeze } from '@components/page/DelayedFreeze'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAppEvent } from './useAppEvent'

it('hears of events also in a tab that rests behind another one, until it is gone', async () => {
  const hear = vi.fn()
  function Page() {
    useAppEvent(EAppEventBusNames.RefreshHistoryList, hear)
    return null
  }
  const tell = () => appEventBus.emit(EAppEventBusNames.RefreshHistoryList, undefined)
  const show = (isInFront: boolean) => (
    <DelayedFreeze freeze={!isInFront}>
      <Page />
    </DelayedFreeze>
  )
  const { rerender, unmount } = render(show(true))
  rerender(show(false))
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)))
  tell()
  expect(hear).toHaveBeenCalledTimes(1)
  unmount()
  tell()
  expect(hear).toHaveBeenCalledTimes(1)
})
