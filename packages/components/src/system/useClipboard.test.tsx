/*
 * Steps through the clipboard's delays with fake timers, to the millisecond where the moment
 * matters. A toaster is mounted before each test, since that is where the outcome of a copy
 * appears. One test covers a copy that succeeds and one that is refused, the other a paste into an
 * input that clears the clipboard.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { platform } from '@platform/index'
import { appLocale } from '@shared/locale/appLocale'
import { Input } from '../input/Input'
import { SizableText } from '../primitives/SizableText'
import { SettingConfigContext, type HyperlinkTextProps } from '../provider/SettingConfigContext'
import { Toaster } from '../toast/Toaster'
import { useClipboard } from './useClipboard'

const HyperlinkText = ({ defaultMessage }: HyperlinkTextProps) => <SizableText>{defaultMessage}</SizableText>

beforeEach(() => {
  // Comes before the render, so that timers which the toaster starts are fake ones too.
  vi.useFakeTimers()
  render(
    <SettingConfigContext value={{ theme: 'light', HyperlinkText }}>
      <Toaster />
    </SettingConfigContext>,
  )
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * The async form also lets promises between the timers settle, and `act` has the toasts that they
 * cause rendered before the next check.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

test('"Copied" shows once the text is in the clipboard, and never when it didn’t get there', async () => {
  const { copyText } = useClipboard()
  void copyText('0xabc')
  // One millisecond short of the 200 that `copyText` waits before it writes.
  await pass(199)
  expect(screen.queryByText('Copied')).toBeNull()
  await pass(1)
  expect(await platform.clipboard.read()).toBe('0xabc')
  expect(screen.getByText('Copied')).toBeDefined()
  // Lets the first toast go, or the search for "Copied" after the refused write would still find
  // it.
  await pass(6000)

  vi.spyOn(platform.clipboard, 'write').mockRejectedValue(new Error('refused'))
  void copyText('0xdef')
  await pass(200)
  expect(screen.queryByText('Copied')).toBeNull()
  expect(screen.getByText('Couldn’t copy. Try again.')).toBeDefined()
})

test('a pasted secret leaves the clipboard; blanks leave it alone', async () => {
  render(
    <RawIntlProvider value={appLocale.intl}>
      <Input placeholder="Key" clearClipboardOnPaste />
    </RawIntlProvider>,
  )
  await platform.clipboard.write('secret')
  const paste = (text: string) =>
    fireEvent.paste(screen.getByPlaceholderText('Key'), { clipboardData: { getData: () => text } })
  paste('  ')
  // As long as a paste waits before it clears; the blank one must have changed nothing by then.
  await pass(100)
  expect(await platform.clipboard.read()).toBe('secret')
  paste('secret')
  await pass(100)
  expect(await platform.clipboard.read()).toBe('')
})
