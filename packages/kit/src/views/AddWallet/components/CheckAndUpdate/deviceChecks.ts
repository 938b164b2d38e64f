/*
 * Defines the checks that a device goes through and turns each outcome into a CheckResult: a
 * status, a text and the ways on from there. Authenticity and firmware are asked through askMaker,
 * where no answer becomes a warning that can be passed over. The wallet check reads the device
 * itself. Callers go through runCheck, which turns a thrown error into a failed result.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { askMaker } from '@kit/components/FirmwareVerify/askMaker'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SearchDevice } from '@shared/types/searchDevice'

/**
 * The order of the ways matters: the page shows its buttons in this order and makes the first one
 * primary.
 */
export type CheckResult = {
  /**
   * After passed the next check starts by itself. Both other values stop the run until the user
   * chooses a way.
   */
  status: 'passed' | 'warning' | 'failed'
  message?: string
  /** What the user can do then. A device that isn't genuine is of no use, also after another check. */
  ways: readonly ('goOn' | 'checkAgain' | 'update' | 'support' | 'setUp')[]
}

type DeviceCheck = {
  title: ETranslations
  run: (device: SearchDevice) => Promise<CheckResult>
}

const { serviceFirmwareUpdate, serviceHardware } = backgroundApiProxy

const passed: CheckResult = { status: 'passed', ways: ['goOn'] }
/**
 * Called while a check runs, not when the module loads, so the text is in the language of that
 * moment.
 */
const tell = (id: ETranslations) => appLocale.intl.formatMessage({ id })
const canWait = (message: ETranslations): CheckResult => ({
  status: 'warning',
  message: tell(message),
  ways: ['goOn', 'checkAgain'],
})

const checkAuthenticity: DeviceCheck['run'] = async (device) => {
  const answer = await askMaker(() => serviceHardware.firmwareAuthenticate({ device }))
  if (!answer) return canWait(ETranslations.device_check_not_judged)
  if (answer.verified) return passed
  return { status: 'failed', message: tell(ETranslations.device_check_not_genuine), ways: ['support'] }
}

const checkFirmware: DeviceCheck['run'] = async ({ connectId }) => {
  const release = await askMaker(() =>
    serviceFirmwareUpdate.checkAllFirmwareRelease({ connectId, skipCancel: true }),
  )
  if (!release) return canWait(ETranslations.device_check_update_unknown)
  if (!release.hasUpgrade) return passed
  // One forced update among the parts is enough to make the whole update required. Then goOn is
  // left out, and the user can't pass this step without updating.
  const isRequired = Object.values(release.updateInfos).some(({ hasUpgradeForce }) => hasUpgradeForce)
  return {
    status: 'warning',
    message: tell(
      isRequired ? ETranslations.hardware_need_force_upgrade_firmware : ETranslations.device_check_update,
    ),
    ways: isRequired ? ['update'] : ['update', 'goOn'],
  }
}

const checkSetUp: DeviceCheck['run'] = async ({ connectId }) => {
  // Read without the cache because the user may have set up or backed up the device since the last
  // check. With an old answer, checking again would repeat the same warning.
  const { initialized, needs_backup } = await serviceHardware.getFeaturesWithoutCache({ connectId })
  // A backup is of interest only once there is a wallet, so initialized is looked at first.
  if (initialized) return needs_backup ? canWait(ETranslations.device_check_not_backed_up) : passed
  return {
    status: 'warning',
    message: tell(ETranslations.device_check_no_wallet),
    ways: ['checkAgain', 'setUp'],
  }
}

/** In this order: a device that isn't genuine isn't asked for more. */
export const deviceChecks: readonly DeviceCheck[] = [
  { title: ETranslations.device_check_authenticity, run: checkAuthenticity },
  { title: ETranslations.global_firmware, run: checkFirmware },
  { title: ETranslations.device_check_wallet, run: checkSetUp },
]

/** A device that is out of reach, or whose owner pressed Reject, can be asked again. */
export async function runCheck(check: DeviceCheck, device: SearchDevice): Promise<CheckResult> {
  try {
    // The await is needed: without it a rejected promise would leave the try block and never reach
    // the catch.
    return await check.run(device)
  } catch (error) {
    return { status: 'failed', message: getErrorText(error), ways: ['checkAgain'] }
  }
}
