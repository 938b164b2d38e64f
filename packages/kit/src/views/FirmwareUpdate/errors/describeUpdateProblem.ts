/*
 * Maps an error to what the user is told and offered. `readErrorFields` gets a code and a key out
 * of it; the key is compared first, then the code is looked up in a table. An error that matches
 * neither gives an empty description, so `UpdateProblemView` shows its caller's title, the error's
 * own text and a retry.
 */
import {
  FIRMWARE_UPDATE_BRIDGE_GUIDE,
  FIRMWARE_UPDATE_FULL_RES_GUIDE,
  FIRMWARE_UPDATE_WEB_TOOLS_URL,
} from '@shared/constants/buildSettings'
import { ECustomKelvraHardwareError as CustomCode } from '@shared/errors/ECustomKelvraHardwareError'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * A field that is left out has a meaning too: no title or message keeps what the caller and the
 * error say, and no `isFinal` leaves the retry button in place.
 */
type UpdateProblem = {
  title?: ETranslations
  /** In place of the error's own. */
  message?: ETranslations
  /** What is shown beneath. */
  help?: 'bootloader' | 'connection' | 'versions'
  /** Another way to the update. */
  elsewhere?: { text: ETranslations; url: string }
  /** Another try would end in the same way. */
  isFinal?: boolean
}

/**
 * Shared by codes that need the same help. Neither this nor the next sets a title or message, so
 * the error's own text stays.
 */
const enterByHand: UpdateProblem = { help: 'bootloader' }
const outOfReach: UpdateProblem = { help: 'connection' }

/**
 * Codes from two enums are keys of this one table, so their values must not clash. An entry that
 * is final needs an `elsewhere`, or its footer would have nothing to offer.
 */
const byCode: Partial<Record<string | number, UpdateProblem>> = {
  [CustomCode.NeedFirmwareUpgradeFromWeb]: {
    title: ETranslations.update_update_in_official_web_tool,
    message: ETranslations.update_update_in_official_web_tool_desc,
    elsewhere: { text: ETranslations.global_visit_website, url: FIRMWARE_UPDATE_WEB_TOOLS_URL },
    isFinal: true,
  },
  [CustomCode.NeedKelvraBridgeUpgrade]: {
    title: ETranslations.update_outdated_version_detected,
    message: ETranslations.update_hardware_update_requires_bridge,
    elsewhere: { text: ETranslations.global_view_tutorial, url: FIRMWARE_UPDATE_BRIDGE_GUIDE },
    isFinal: true,
  },
  [Code.UseDesktopToUpdateFirmware]: {
    title: ETranslations.update_outdated_version_detected,
    message: ETranslations.update_outdated_version_detected_desc,
    elsewhere: { text: ETranslations.global_view_tutorial, url: FIRMWARE_UPDATE_FULL_RES_GUIDE },
    isFinal: true,
  },
  [Code.FirmwareUpdateManuallyEnterBoot]: enterByHand,
  [Code.FirmwareUpdateAutoEnterBootFailure]: enterByHand,
  [Code.DeviceNotFound]: outOfReach,
  [Code.DeviceInitializeFailed]: outOfReach,
  [Code.BridgeDeviceDisconnected]: outOfReach,
}

/** What the user can do after a failure. */
export function describeUpdateProblem(error: unknown): UpdateProblem {
  const { code, key } = readErrorFields(error)
  // Comes before the table, so a mismatch ends here whatever its code is. It isn't final: the user
  // can retry or go to the web tool.
  if (key === ETranslations.global_version_mismatch) {
    return {
      help: 'versions',
      elsewhere: { text: ETranslations.update_use_web_tool, url: FIRMWARE_UPDATE_WEB_TOOLS_URL },
    }
  }
  // The comparison with undefined lets a code of 0 be looked up as well, which a plain truth test
  // would skip.
  return (code !== undefined && byCode[code]) || {}
}
