/*
 * Lists the hardware and QR wallets with their devices, and leads from a row to the details by the
 * wallet's id. `loadDevices` fetches the wallets and has `describeDevice` add names and facts; it
 * runs again on focus and on `WalletUpdate`. The footer starts connecting another device.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useBuyKelvraHeaderRightButton } from '@kit/hooks/useBuyKelvraHeaderRightButton'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalDeviceManagementRoutes, type ModalDeviceManagementParamList } from '@shared/routes'
import { describeDevice } from '../details/describeDevice'
import { summarizeDevice } from '../details/summarizeDevice'
import { toConnectDevice } from '../toConnectDevice'
import { VerifiedBadge } from '../VerifiedBadge'

async function loadDevices() {
  // The answer is an object, of which only the values are used; each has to carry the `wallet` and
  // `device` that `describeDevice` takes.
  const wallets = await backgroundApiProxy.serviceAccount.getAllHwQrWalletWithDevice({
    filterHiddenWallet: true,
    skipDuplicateDevice: true,
  })
  // The descriptions are made side by side and keep the order of the wallets. If one of them
  // fails, the whole load fails, as `Promise.all` rejects with the first error.
  return Promise.all(Object.values(wallets).map(describeDevice))
}

/** The devices behind the user's wallets. */
export default function DeviceManagementListModal() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDeviceManagementParamList>()
  const { headerRight } = useBuyKelvraHeaderRightButton({ inDeviceManagementStack: true })
  // Undefined until the first load is through. The empty notice therefore asks for a length of
  // exactly 0, so it doesn't flash up while loading.
  const { result: devices, run } = usePromiseResult(loadDevices, [], { revalidateOnFocus: true })
  // Focus alone wouldn't notice a wallet that changes while the list is already in front.
  useAppEvent(EAppEventBusNames.WalletUpdate, () => run({ alwaysSetState: true }))
  // A wallet without stored features has no `facts`, so its row shows neither a firmware version
  // nor a badge. With facts but an empty version, the subtitle is '-'.
  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({ id: ETranslations.global_device_management })}
        headerRight={headerRight}
      />
      <Page.Body pt="$2" pb="$5">
        {devices?.map(({ wallet, device, facts, name }) => (
          <ListItem
            key={wallet.id}
            childrenBefore={<WalletAvatar wallet={wallet} />}
            title={name}
            subtitle={facts && summarizeDevice({ facts }).firmwareVersionDisplay}
            role="button"
            drillIn
            onPress={() =>
              navigation.push(EModalDeviceManagementRoutes.DeviceDetailModal, { walletId: wallet.id })
            }
          >
            {facts && <VerifiedBadge verifiedAtVersion={device?.verifiedAtVersion} />}
          </ListItem>
        ))}
        {devices?.length === 0 && (
          <Empty flex={1} icon="StorageOutline" title={formatMessage({ id: ETranslations.device_none })} />
        )}
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.device_connect })}
        onConfirm={toConnectDevice}
      />
    </Page>
  )
}
