/*
 * Maps the code of a device's failure to the class of the error that is thrown for it.
 * convertDeviceError looks a code up as text, after captureSpecialError has had its turn:
 * DeviceInitializeFailed with ECONNABORTED in its message never gets here. A code without an entry
 * becomes an UnknownHardwareError, which still carries the payload, so isHardwareErrorByCode finds
 * it by its code all the same. Several codes may share a class, as three do with UserCancel, but a
 * code can have one class only: of two entries with the same key, the later would win.
 */
import * as errors from '@shared/errors'
import { ECustomKelvraHardwareError as CustomCode } from '@shared/errors/ECustomKelvraHardwareError'
import type { ErrorProps } from '@shared/errors/ErrorProps'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'

/**
 * What convertDeviceError hands to whichever class it finds: the payload of the failed call, along
 * with the wish for silence. It passes the same two to each class, so a class that needs something
 * else can't be built from here.
 */
type HardwareErrorProps = ErrorProps & {
  /** Shows no dialog by itself. */
  silentMode?: boolean
}

/**
 * A class fits the table only if it can be built without arguments and yields a
 * KelvraHardwareError, which is the type that convertDeviceError promises its callers. The test
 * builds each entry with nothing but silentMode and compares its code with the key. A new class
 * must therefore report the key's code by itself, or else be listed in the test among those that
 * say the same as another.
 */
type HardwareErrorClass = new (props?: HardwareErrorProps) => errors.KelvraHardwareError

/**
 * The error that stands for each of a device's failures. `RuntimeError` isn't here: it is the code of whatever has no
 * other, so that only the device's own words tell what went wrong.
 */
export const hardwareErrorsByCode: Readonly<Record<string, HardwareErrorClass>> = {
  [Code.PinInvalid]: errors.InvalidPIN,
  [Code.PinCancelled]: errors.PinCancelled,
  [Code.DeviceCheckPassphraseStateError]: errors.InvalidPassphrase,
  [Code.DeviceCheckUnlockTypeError]: errors.InvalidAttachPin,
  [Code.DeviceNotOpenedPassphrase]: errors.DeviceNotOpenedPassphrase,
  [Code.DeviceOpenedPassphrase]: errors.DeviceOpenedPassphrase,
  [Code.DeviceNotSupportPassphrase]: errors.NotSupportPassphraseError,

  [Code.ActionCancelled]: errors.UserCancel,
  [Code.CallQueueActionCancelled]: errors.UserCancel,
  [Code.DeviceInterruptedFromUser]: errors.UserCancel,
  [Code.DeviceInterruptedFromOutside]: errors.UserCancelFromOutside,
  [CustomCode.DeviceMethodCallTimeout]: errors.DeviceMethodCallTimeout,
  [Code.DeviceNotSupportMethod]: errors.UnknownMethod,
  [Code.ResponseUnexpectTypeError]: errors.ResponseUnexpectTypeError,
  [Code.CallMethodNeedUpgradeFirmware]: errors.FirmwareVersionTooLow,
  [Code.BlindSignDisabled]: errors.OpenBlindSign,
  [Code.NotInSigningMode]: errors.NotInSigningModeError,
  [Code.DataOverload]: errors.DeviceDataOverload,
  [Code.BTCPsbtTooManyUtxos]: errors.BTCPsbtTooManyUtxos,
  [Code.FileAlreadyExists]: errors.FileAlreadyExistError,
  [Code.CheckDownloadFileError]: errors.IncompleteFileError,

  [Code.DeviceNotFound]: errors.DeviceNotFound,
  [Code.SelectDevice]: errors.SelectDeviceError,
  [Code.DeviceCheckDeviceIdError]: errors.DeviceNotSame,
  [Code.DeviceInitializeFailed]: errors.DeviceInitializeFailed,
  [Code.NotAllowInBootloaderMode]: errors.NotInBootLoaderMode,
  [Code.DeviceDetectInBootloaderMode]: errors.DeviceDetectInBootloaderMode,
  [Code.PollingTimeout]: errors.ConnectTimeoutError,
  [Code.PollingStop]: errors.ConnectPollingStopError,
  [Code.NetworkError]: errors.NetworkError,

  [Code.BleScanError]: errors.BleScanError,
  [Code.BlePermissionError]: errors.NeedBluetoothTurnedOn,
  [Code.BleLocationError]: errors.NeedBluetoothPermissions,
  [Code.BleLocationServicesDisabled]: errors.BleLocationServiceError,
  [Code.BleTimeoutError]: errors.DeviceDisconnectedError,
  [Code.BleConnectedError]: errors.DeviceDisconnectedError,
  [Code.BleDeviceDisconnected]: errors.DeviceDisconnectedError,
  [Code.BleAlreadyConnected]: errors.BleAlreadyConnectedError,
  [Code.BleDeviceNotBonded]: errors.DeviceNotBonded,
  [Code.BleDeviceBondError]: errors.DeviceBondError,
  [Code.BleWriteCharacteristicError]: errors.BleWriteCharacteristicError,
  [Code.BleCharacteristicNotifyChangeFailure]: errors.BleCharacteristicNotifyChangeFailure,

  [CustomCode.NeedKelvraBridge]: errors.NeedKelvraBridge,
  [CustomCode.NeedKelvraBridgeUpgrade]: errors.NeedKelvraBridgeUpgrade,
  [Code.BridgeNetworkError]: errors.BridgeNetworkError,
  [Code.BridgeTimeoutError]: errors.BridgeTimeoutError,
  [Code.BridgeDeviceDisconnected]: errors.DeviceDisconnectedError,
  [Code.WebDevicePromptAccessError]: errors.HardwareWebDeviceCommunicationError,
  [Code.IFrameLoadFail]: errors.InitIframeLoadFail,
  [Code.IframeTimeout]: errors.InitIframeTimeout,

  [CustomCode.NeedFirmwareUpgradeFromWeb]: errors.NeedFirmwareUpgradeFromWeb,
  [CustomCode.FirmwareUpdateBatteryTooLow]: errors.FirmwareUpdateBatteryTooLow,
  [Code.FirmwareDowngradeNotAllowed]: errors.FirmwareDowngradeNotAllowedError,
  [Code.FirmwareUpdateDownloadFailed]: errors.FirmwareDownloadFailed,
  [Code.FirmwareUpdateManuallyEnterBoot]: errors.FirmwareUpdateManuallyEnterBoot,
  [Code.FirmwareUpdateAutoEnterBootFailure]: errors.FirmwareUpdateAutoEnterBootFailure,
  [Code.FirmwareUpdateLimitOneDevice]: errors.FirmwareUpdateLimitOneDevice,
  [Code.EmmcFileWriteFirmwareError]: errors.FirmwareUpdateTransferInterruptedError,
  [Code.UseDesktopToUpdateFirmware]: errors.UseDesktopToUpdateFirmware,
  [Code.NewFirmwareUnRelease]: errors.NewFirmwareUnRelease,
  [Code.NewFirmwareForceUpdate]: errors.NewFirmwareForceUpdate,
  [Code.DefectiveFirmware]: errors.DefectiveFirmware,
}
