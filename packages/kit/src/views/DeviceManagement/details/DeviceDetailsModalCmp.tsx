/*
 * Shows one device's page and carries out its renaming. DeviceDetailsModalCmp loads the details by
 * the route's wallet id and passes them with `reload` to Details, which shares them out among the
 * sections. Tasks started from the heading or the security section go through one `useDeviceTask`,
 * so a running task disables the controls of the other sections too. After each task the details
 * are read again, which is how the sections get to show the new state.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Empty, Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useDeviceTask } from '@kit/hooks/useDeviceTask'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EAccountManagerStacksRoutes,
  EModalDeviceManagementRoutes,
  EModalRoutes,
  type ModalDeviceManagementParamList,
} from '@shared/routes'
import type { DeviceDetails } from './describeDevice'
import { DeviceFactsList } from './DeviceFactsList'
import { DeviceFirmware } from './DeviceFirmware'
import { DeviceHeading } from './DeviceHeading'
import { DeviceSecurity, type DeviceTaskName } from './DeviceSecurity'
import { showDeviceLabelDialog } from './showDeviceLabelDialog'
import { summarizeDevice } from './summarizeDevice'
import { useDeviceDetails } from './useDeviceDetails'

/** The wallet keeps a name of its own. One that it has from the device follows that one. */
async function renameDevice({ wallet, name }: DeviceDetails, label: string): Promise<void> {
  // The device is written first, so a failed label change leaves the wallet's name alone. `name`
  // is still the one from before the change: with both called "Safe", a new label "Travel" renames
  // both, while a wallet called "Savings" keeps its name.
  const { serviceAccount, serviceHardware } = backgroundApiProxy
  const walletId = wallet.id
  await serviceHardware.setDeviceLabel({ walletId, label })
  if (wallet.name === name) {
    await serviceAccount.setWalletNameAndAvatar({ walletId, name: label })
  }
}

function Details({ details, reload }: { details: DeviceDetails; reload: () => Promise<void> }) {
  const { wallet, device, facts, name } = details
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDeviceManagementParamList>()
  const { runningTask, runDeviceTask } = useDeviceTask<DeviceTaskName>({ connectId: device?.connectId })
  const isBusy = runningTask !== undefined
  // Reloads whether the task reports true or false, and before handing the result on, so a caller
  // that awaits it goes on with the details already read again.
  const runAndReload: typeof runDeviceTask = async (name, task) => {
    const isDone = await runDeviceTask(name, task)
    await reload()
    return isDone
  }
  // Without a connect id or facts there is nothing to send tasks to, so only the heading and a QR
  // notice remain. Past this point both values are known to be present, as the sections below
  // require.
  if (!device?.connectId || !facts) {
    return (
      <>
        <DeviceHeading details={details} />
        <Alert mx="$5" icon="QrCodeOutline" title={formatMessage({ id: ETranslations.device_qr_only })} />
      </>
    )
  }
  const rename = () =>
    showDeviceLabelDialog({
      label: name,
      onRename: (label) => void runAndReload('label', () => renameDevice(details, label)),
    })
  return (
    <>
      <DeviceHeading details={details} onRename={isBusy ? undefined : rename} />
      <ListItem
        icon="ImageMountainsOutline"
        title={formatMessage({ id: summarizeDevice({ facts }).addWallpaperTitleId })}
        drillIn
        disabled={isBusy}
        onPress={() =>
          navigation.pushModal(EModalRoutes.AccountManagerStacks, {
            screen: EAccountManagerStacksRoutes.HardwareHomeScreenModal,
            params: { walletId: wallet.id },
          })
        }
      />
      <DeviceFirmware device={device} facts={facts} disabled={isBusy} reload={reload} />
      <DeviceSecurity
        walletId={wallet.id}
        device={device}
        runningTask={runningTask}
        runDeviceTask={runAndReload}
      />
      <DeviceFactsList facts={facts} />
      <ListItem
        icon="QuestionmarkOutline"
        title={formatMessage({ id: ETranslations.device_help })}
        drillIn
        onPress={() => navigation.push(EModalDeviceManagementRoutes.HardwareTroubleshootingModal)}
      />
    </>
  )
}

/** All about one device, as it was last heard of. */
export function DeviceDetailsModalCmp() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<
    ModalDeviceManagementParamList,
    EModalDeviceManagementRoutes.DeviceDetailModal
  >()
  // `details` has three states: undefined draws just the header, null says that the device is
  // gone, and a value draws the page.
  const { details, reload } = useDeviceDetails(params.walletId)
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_device_management })} />
      <Page.Body pb="$5">
        {details && <Details details={details} reload={reload} />}
        {details === null && (
          <Empty flex={1} icon="StorageOutline" title={formatMessage({ id: ETranslations.device_is_gone })} />
        )}
      </Page.Body>
    </Page>
  )
}
