/*
 * Puts a password dialog in front of a list of rows that each wipe one kind of app data. The proof
 * from the password dialog goes to ClearingList, which hands it to the `clear` function of the
 * pressed row. What has been cleared is kept in the list's own state, so the marks start afresh
 * when the list is opened again.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast, YStack, type IconName } from '@components/index'
import type { DevOnlyPassword } from '@shared/helpers/isCorrectDevOnlyPassword'
import { SectionPressItem } from './SectionPressItem'
import { showDevOnlyPasswordDialog } from './showDevOnlyPasswordDialog'

type Clearing = {
  title: string
  /**
   * Also the row's React key and its mark in `cleared`, so it must be unique among the clearings.
   */
  testID: string
  icon?: IconName
  /**
   * The list calls every entry with the proof. An entry whose service call takes none may leave
   * the parameter out, as the one for Wallet Connect does.
   */
  clear: (proof: DevOnlyPassword) => Promise<void>
}

const clearings: readonly Clearing[] = [
  {
    title: 'Clear Discovery Data',
    testID: 'clear-discovery-data',
    clear: (proof) => backgroundApiProxy.serviceE2E.clearDiscoveryPageData(proof),
  },
  {
    title: 'Clear Address Book Data',
    testID: 'clear-address-book-data',
    icon: 'Notebook3Outline',
    clear: (proof) => backgroundApiProxy.serviceE2E.clearAddressBook(proof),
  },
  {
    title: 'Clear Wallets & Accounts Data',
    testID: 'clear-wallets-data',
    clear: (proof) => backgroundApiProxy.serviceE2E.clearWalletsAndAccounts(proof),
  },
  {
    title: 'Clear Password',
    testID: 'clear-password',
    clear: (proof) => backgroundApiProxy.serviceE2E.clearPassword(proof),
  },
  {
    title: 'Clear History',
    testID: 'clear-history',
    clear: (proof) => backgroundApiProxy.serviceE2E.clearHistoryData(proof),
  },
  {
    title: 'Clear Settings',
    testID: 'clear-settings',
    clear: (proof) => backgroundApiProxy.serviceE2E.clearSettings(proof),
  },
  {
    title: 'Clear Wallet Connect Sessions',
    testID: 'wallet-connect-session',
    clear: () => backgroundApiProxy.serviceWalletConnect.disconnectAllSessions(),
  },
]

/** Stays open for the next one, and marks what has been cleared. */
function ClearingList({ proof }: { proof: DevOnlyPassword }) {
  // Holds the `testID` of each row cleared so far. Clearing a row again adds it a second time,
  // which `includes` doesn't mind.
  const [cleared, setCleared] = useState<readonly string[]>([])
  return (
    <YStack mx={-20}>
      {clearings.map(({ clear, ...row }) => (
        <SectionPressItem
          key={row.testID}
          {...row}
          drillIn={!cleared.includes(row.testID)}
          checkMark={cleared.includes(row.testID)}
          onPress={async () => {
            // Awaited first, so a failure skips both the mark and the success toast and goes on to
            // SectionPressItem, which keeps the row busy until this promise settles.
            await clear(proof)
            setCleared((others) => [...others, row.testID])
            Toast.success({ title: 'Success' })
          }}
        />
      ))}
    </YStack>
  )
}

export const showDangerZone = () =>
  showDevOnlyPasswordDialog({
    title: 'Danger Zone: Clear all your data',
    description: `This is a feature specific to development environments.
Function used to erase all data in the app.`,
    confirmButtonProps: { testID: 'clear-double-confirm' },
    // Runs only after the password was accepted. It returns nothing, so the password dialog's
    // handler doesn't wait for the list.
    onConfirm: (proof) => {
      Dialog.cancel({
        title: 'Clear App Data (E2E release only)',
        renderContent: <ClearingList proof={proof} />,
      })
    },
  })
