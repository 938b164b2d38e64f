/*
 * Lets the user pick one of the test accounts that an event brings, and resolves the event's
 * promise with the choice. A press on a row only notes the account and closes the dialog; the
 * answer itself is sent from one place, the dialog's onClose.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import type { CloudDriveUser } from '@platform/ports/cloudDrive'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

/** In a local start there is no Google to sign in at. */
export function SimulatedDriveSignIn() {
  const intl = useIntl()
  useAppEvent(EAppEventBusNames.ChooseTestDriveAccount, ({ promiseId: id, accounts }) => {
    // Belongs to this one event, so two requests can't mix up their choices. It stays undefined if
    // the dialog closes without a press.
    let chosen: CloudDriveUser | undefined
    const dialog = Dialog.show({
      icon: 'CloudOutline',
      title: intl.formatMessage({ id: ETranslations.backup_simulated_drive }),
      description: intl.formatMessage({ id: ETranslations.backup_simulated_drive_desc }),
      renderContent: (
        <YStack mx={-20}>
          {accounts.map((account) => (
            <ListItem
              key={account.id}
              icon="PeopleOutline"
              title={account.email}
              drillIn
              onPress={() => {
                // Has to be set before the dialog is closed, since onClose reads it.
                chosen = account
                void dialog.close()
              }}
            />
          ))}
        </YStack>
      ),
      showConfirmButton: false,
      // Closing without a choice resolves with undefined; it doesn't reject.
      onClose: () => backgroundApiProxy.servicePromise.resolveCallback({ id, data: chosen }),
    })
  })
  return null
}
