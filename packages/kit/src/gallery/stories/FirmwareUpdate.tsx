/*
 * Opens the firmware update's screens, dialogs and error views without an update being run. Three
 * groups are stacked: the install page, the actions for the active account's device, and views fed
 * with fixed data. The first group writes the shared step atom before it navigates. Only the
 * middle group reads the active account, so it alone sits inside the account selector's provider.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { firmwareUpdatesDetectStatusPersistAtom, firmwareUpdateStepInfoAtom } from '@background/states/atoms'
import { Layout } from '@components/gallery/Layout'
import { Button, Dialog, Form, Select, Toast, useForm, YStack } from '@components/index'
import { FirmwareVerificationView } from '@kit/components/FirmwareVerify/FirmwareAuthenticationDialogContent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useFirmwareUpdateActions } from '@kit/hooks/useFirmwareUpdateActions'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { UpdateProblem } from '@kit/views/FirmwareUpdate/errors/UpdateProblemView'
import { EDeviceType } from '@shared/enums/deviceType'
import { EFirmwareUpdateSteps } from '@shared/enums/firmwareUpdateSteps'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalFirmwareUpdateRoutes, EModalRoutes } from '@shared/routes'
import { FIRMWARE_UPDATE_UPDATE_INFO_SAMPLE } from '../sampleFirmwareUpdate'

/**
 * Writes the step that says an update has begun, stamped with the present moment. It hands back
 * the result of set, so that a caller can wait for the write.
 */
const tellStart = () =>
  firmwareUpdateStepInfoAtom.set({
    step: EFirmwareUpdateSteps.updateStart,
    payload: { startAtTime: Date.now() },
  })

function FirmwareUpdateGalleryV2() {
  const { pushModal } = useAppNavigation()
  // The step is written before the modal is pushed, so the page finds updateStart in the atom when
  // it first renders. Without the await it could open on whatever step was left from before.
  const openInstallPage = async () => {
    await tellStart()
    pushModal(EModalRoutes.FirmwareUpdateModal, {
      screen: EModalFirmwareUpdateRoutes.InstallV2,
      params: { result: FIRMWARE_UPDATE_UPDATE_INFO_SAMPLE },
    })
  }
  return (
    <>
      <Button onPress={tellStart}>To Next Step</Button>
      <Button onPress={openInstallPage}>To V2 Install Page</Button>
    </>
  )
}

function FirmwareUpdateGalleryDemo() {
  // Account slot 0 is the one looked at. Its wallet may be missing or have no device, and then
  // connectId is undefined, which the handlers below have to allow for.
  const { activeAccount } = useActiveAccount({ num: 0 })
  const connectId = activeAccount.wallet?.associatedDeviceInfo?.connectId
  const { openChangeLogModal, showBootloaderMode } = useFirmwareUpdateActions()
  // Without a connectId the && stops here and the press has no effect, since there is no device
  // whose check could be reset.
  const resetTimeCheck = () =>
    connectId && backgroundApiProxy.serviceFirmwareUpdate.resetShouldDetectTimeCheck({ connectId })
  // The event goes out twice in a row, so a listener gets a repeat right after the first one. The
  // toast follows regardless of whether anything listened.
  const forceUpdate = () => {
    appEventBus.emit(EAppEventBusNames.ShowFirmwareUpdateForce, { connectId: undefined })
    appEventBus.emit(EAppEventBusNames.ShowFirmwareUpdateForce, { connectId: undefined })
    Toast.message({ title: 'ForceUpdateDialog' })
  }
  return (
    <>
      <Button onPress={() => openChangeLogModal({ connectId })}>NormalModeUpdate</Button>
      <Button onPress={() => showBootloaderMode({ connectId: undefined })}>BootloaderModeUpdate</Button>
      <Button onPress={() => firmwareUpdatesDetectStatusPersistAtom.set(undefined)}>
        ClearUpdateInfoDetectCache
      </Button>
      <Button onPress={resetTimeCheck}>ResetDetectTimeCheck</Button>
      <Button onPress={forceUpdate}>ForceUpdateDialog</Button>
    </>
  )
}

/**
 * The const assertion keeps the literal values, from which the form's type and the select's items
 * are both derived. A new state added here therefore turns up in both.
 */
const contentTypes = ['verifying', 'official', 'unofficial', 'unknown', 'error'] as const

function StaticUIDialog() {
  // The default must be one of the values above, as the dialog reads it even if the select was
  // never touched.
  const form = useForm<{ contentType: (typeof contentTypes)[number] }>({
    defaultValues: { contentType: 'verifying' },
  })
  // The form is read at the moment of the press. A dialog that is open keeps the result it was
  // given, and a new choice shows only in the next one. The error is passed for all results, not
  // just for "error".
  const show = () =>
    Dialog.show({
      showFooter: false,
      renderContent: (
        <FirmwareVerificationView
          deviceType={EDeviceType.Tarnel}
          result={form.getValues('contentType')}
          error={{ code: 800 }}
          verifyAgain={() => window.alert('onActionPress')}
          onContinue={() => window.alert('onContinuePress')}
        />
      ),
    })
  return (
    <YStack gap="$3">
      <Form form={form}>
        <Form.Field name="contentType" label="contentType">
          <Select title="" items={contentTypes.map((value) => ({ label: value, value }))} />
        </Form.Field>
      </Form>
      <Button onPress={show}>FirmwareVerify UI Dialog</Button>
    </YStack>
  )
}

/**
 * The first has a message and no code, the rest a code and no message. The last two share a code
 * and differ by device type alone, to show how the instructions depend on the device.
 */
const errors = [
  { error: { message: 'Something of the device’s own' } },
  { error: { code: HardwareErrorCode.UseDesktopToUpdateFirmware } },
  { error: { code: HardwareErrorCode.FirmwareUpdateManuallyEnterBoot }, deviceType: EDeviceType.Zelk },
  { error: { code: HardwareErrorCode.FirmwareUpdateManuallyEnterBoot }, deviceType: EDeviceType.Tarnel },
]

/**
 * The title is set before the spread, so an entry with a title of its own would replace the
 * general one.
 */
const FirmwareUpdateGalleryStaticUI = () => (
  <>
    <StaticUIDialog />
    {errors.map((problem, at) => (
      <UpdateProblem key={at} title={ETranslations.global_an_error_occurred} {...problem} />
    ))}
  </>
)

/**
 * FirmwareUpdateGalleryDemo calls useActiveAccount and so must stay under the provider; the groups
 * around it don't use it.
 */
const Demo = () => (
  <YStack gap="$1">
    <FirmwareUpdateGalleryV2 />
    <HomeAccountSelectorProviderMirror>
      <FirmwareUpdateGalleryDemo />
    </HomeAccountSelectorProviderMirror>
    <FirmwareUpdateGalleryStaticUI />
  </YStack>
)

export default function FirmwareUpdateGallery() {
  return (
    <Layout
      componentName="FirmwareUpdate"
      getFilePath={() => 'packages/kit/src/gallery/stories/FirmwareUpdate.tsx'}
      elements={[{ title: 'FirmwareUpdate', element: Demo }]}
    />
  )
}
