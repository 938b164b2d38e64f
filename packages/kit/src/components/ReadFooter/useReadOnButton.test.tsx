import { renderHook, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { useReadOnButton } from './useReadOnButton'

it('rests until its page has stood there for a moment: a late second tap on "Next" pays nothing', async () => {
  const { result } = renderHook(() => useReadOnButton({ onConfirm: () => {} }), {
    wrapper: ({ children }) => <RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>,
  })
  const isOff = () => result.current.confirmButtonProps?.disabled
  expect(isOff()).toBe(true)
  await waitFor(() => expect(isOff()).toBe(false))
})
