import { act, renderHook } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it } from 'vitest'
import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { useFailure } from './useFailure'

it('says that the fee is too low until it rises, and keeps what has nothing to do with it', () => {
  const { result, rerender } = renderHook(useFailure, {
    initialProps: { fee: '0.0002' } as Parameters<typeof useFailure>[0],
    wrapper: ({ children }) => <RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>,
  })
  const fail = (id: ETranslations) => {
    const message = appLocale.intl.formatMessage({ id })
    act(() => result.current.tellFailure(new KelvraLocalError(message)))
  }
  const failureAt = (fee: string) => {
    rerender({ fee })
    return result.current.failure
  }
  fail(ETranslations.msg__broadcast_tx_Insufficient_fee)
  expect(failureAt('0.0001')).toContain('too low')
  expect(failureAt('0.0003')).toBeUndefined()
  expect(failureAt('0.0001')).toBeUndefined()
  fail(ETranslations.send_refused_balance)
  expect(failureAt('0.0003')).toBeDefined()

  // The fee's own place says so, for as long as it is true.
  rerender({ fee: '', feeProblem: result.current.failure })
  expect(failureAt('0.0003')).toBeUndefined()
})
