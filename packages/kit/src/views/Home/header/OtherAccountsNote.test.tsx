/*
 * Renders the note with a sample store and sends real events over the app's bus. The note has to
 * outlast events for the first account and for another wallet, and go with the first further
 * account of its own.
 */
import { act, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test } from 'vitest'
import { restoredWalletsAtom } from '@background/states/atoms'
import { createSampleStore } from '@kit/gallery/sampleSlots'
import { AccountSelectorJotaiProvider } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { OtherAccountsNote } from './OtherAccountsNote'

test('a restored wallet’s other accounts are told of until the first of them is added', async () => {
  const config = { sceneName: EAccountSelectorSceneName.home }
  const store = createSampleStore(config)
  await restoredWalletsAtom.set({ ids: ['hd-1'] })
  render(
    <RawIntlProvider value={appLocale.intl}>
      <AccountSelectorJotaiProvider store={store} config={config}>
        <OtherAccountsNote />
      </AccountSelectorJotaiProvider>
    </RawIntlProvider>,
  )
  // The id is put together by hand, hd-1 and 0 giving hd-1--0, and has to match what the note
  // builds for a first account. Waiting for act lets the state settle before the screen is read.
  const add = (walletId: string, index: number) =>
    act(async () => {
      const accounts = [{ indexedAccountId: `${walletId}--${index}` }] as never
      appEventBus.emit(EAppEventBusNames.AddDBAccountsToWallet, { walletId, accounts })
    })
  // The first account gets its addresses, one after the other.
  await add('hd-1', 0)
  // This is a further account, but of hd-2, which is not among the restored ids, so hd-1 stays
  // listed.
  await add('hd-2', 1)
  expect(screen.queryByText(/first account is back/)).not.toBeNull()
  await add('hd-1', 1)
  expect(screen.queryByText(/first account is back/)).toBeNull()
})
