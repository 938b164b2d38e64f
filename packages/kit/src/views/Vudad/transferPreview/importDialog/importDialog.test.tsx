/*
 * Runs the progress dialog in a rendered portal, with fake timers and a stubbed background, so
 * that no real import takes place. open puts a running import into the atom and shows the dialog;
 * the finish it returns writes the stats that mark the end. The tests then check that the dialog
 * is gone, that the progress was reset and how often the pages were popped.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { vudadTransferAtom } from '@background/states/atoms'
import { Portal } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { showVudadTransferImportProcessingDialog } from './showVudadTransferImportProcessingDialog'

const call = vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined)

/**
 * The async form also lets promises settle between timers, and act applies the React updates that
 * follow.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => {
  vi.useFakeTimers()
  // The spy is shared by all tests; a reset left from an earlier one would otherwise satisfy
  // expectClosed.
  call.mockClear()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </RawIntlProvider>,
  )
})
afterEach(async () => {
  cleanup()
  // Lets timers left by the unmount run out while they are still fake.
  await pass(300)
  vi.useRealTimers()
})

type Options = Omit<Parameters<typeof showVudadTransferImportProcessingDialog>[0], 'navigation'>

async function open(options: Options = {}) {
  const importProgress = { total: 4, current: 1, isImporting: true }
  const set = (progress: object) =>
    act(() =>
      vudadTransferAtom.set((state) => ({ ...state, importProgress: { ...importProgress, ...progress } })),
    )
  await set({})
  const navigation = { popStack: vi.fn() }
  await act(async () => {
    showVudadTransferImportProcessingDialog({ ...options, navigation })
  })
  const finish = (...names: string[]) => {
    // The view prefers the name over both ids, so the empty ids never show.
    const step = { category: 'step', walletId: '', accountId: '', networkInfo: '', error: 'Failed' }
    const errorsInfo = names.map((name) => ({ ...step, name }))
    return set({ isImporting: false, stats: { errorsInfo, progressTotal: 4, progressCurrent: 4 } })
  }
  return { navigation, finish }
}

const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })))
const expectClosed = async () => {
  await pass(500)
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(call).toHaveBeenCalledWith('serviceVudadTransfer.resetImportProgress')
}

it('names once what is missing, and then leaves the pages', async () => {
  // closeAfterDone covers only a complete import: with something missing the dialog stays until
  // Done is pressed.
  const { navigation, finish } = await open({ closeAfterDone: true })
  // One of four steps: 1 / 4 * 100 = 25.
  expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe('25')
  // Savings fails twice on purpose: getByText throws on more than one match, so the loop below
  // also proves that duplicates are merged.
  await finish('Savings', 'Old key', 'Savings')
  for (const text of ['Some of it is missing', 'Savings', 'Old key']) screen.getByText(text)
  await press('Done')
  await expectClosed()
  expect(navigation.popStack).toHaveBeenCalledOnce()
})

// Nothing is pressed in these cases: the stats alone must close the dialog and pop the pages once.
it.each([
  ['everything is there', { closeAfterDone: true }, []],
  ['the caller tells what is missing', { closeAfterError: true }, ['Savings']],
])('leaves by itself when %s', async (_, options, missing) => {
  const { navigation, finish } = await open(options)
  await finish(...missing)
  await expectClosed()
  expect(navigation.popStack).toHaveBeenCalledOnce()
})

it.each([false, true])(
  'ends the import when the user cancels; leaves the pages: %s',
  async (closeAfterCancel) => {
    const { navigation } = await open({ closeAfterCancel })
    await press('Cancel')
    await expectClosed()
    expect(navigation.popStack).toHaveBeenCalledTimes(closeAfterCancel ? 1 : 0)
  },
)
