/**
 * Why a call to a hardware device failed. The range is the devices' own: an error's `code` may also come
 * from a server, from HTTP or from a dapp's provider.
 */
export enum HardwareErrorCode {
  // Calls and parameters
  RuntimeError = 7101,
  CallMethodError = 7102,
  CallMethodInvalidParameter = 7103,
  CallMethodNeedUpgradeFirmware = 7104,
  CallQueueActionCancelled = 7105,
  DeviceNotSupportMethod = 7106,
  ResponseUnexpectTypeError = 7107,
  ForbiddenKeyPath = 7108,
  BlindSignDisabled = 7109,
  DataOverload = 7110,
  BTCPsbtTooManyUtxos = 7111,
  NotInSigningMode = 7112,
  RepeatUnlocking = 7113,
  ActionCancelled = 7114,

  // Finding and reaching the device
  DeviceListNotInitialized = 7201,
  DeviceNotFound = 7202,
  SelectDevice = 7203,
  DeviceInitializeFailed = 7204,
  DeviceInterruptedFromOutside = 7205,
  DeviceInterruptedFromUser = 7206,
  DeviceCheckDeviceIdError = 7207,
  DeviceUnexpectedMode = 7208,
  DeviceDetectInBootloaderMode = 7209,
  NotAllowInBootloaderMode = 7210,
  PollingTimeout = 7211,
  PollingStop = 7212,
  NetworkError = 7213,

  // PIN and passphrase
  PinInvalid = 7301,
  PinCancelled = 7302,
  UnexpectPassphrase = 7303,
  DeviceOpenedPassphrase = 7304,
  DeviceNotOpenedPassphrase = 7305,
  DeviceNotSupportPassphrase = 7306,
  DeviceCheckPassphraseStateError = 7307,
  DeviceCheckUnlockTypeError = 7308,

  // Bluetooth
  BleScanError = 7401,
  BlePermissionError = 7402,
  BleLocationError = 7403,
  BleLocationServicesDisabled = 7404,
  BleTimeoutError = 7405,
  BleConnectedError = 7406,
  BleAlreadyConnected = 7407,
  BleDeviceNotBonded = 7408,
  BleDeviceBondError = 7409,
  BlePeerRemovedPairingInformation = 7410,
  BleDeviceDisconnected = 7411,
  BleMonitorError = 7412,
  BleCharacteristicNotifyError = 7413,
  BleCharacteristicNotifyChangeFailure = 7414,
  BleWriteCharacteristicError = 7415,

  // Bridge and browser
  BridgeNotInstalled = 7501,
  BridgeTimeoutError = 7502,
  BridgeNetworkError = 7503,
  BridgeDeviceDisconnected = 7504,
  WebDeviceNotFoundOrNeedsPermission = 7505,
  WebDevicePromptAccessError = 7506,
  IFrameLoadFail = 7507,
  IframeTimeout = 7508,

  // Firmware and files
  FirmwareError = 7601,
  FirmwareUpdateDownloadFailed = 7602,
  FirmwareUpdateManuallyEnterBoot = 7603,
  FirmwareUpdateAutoEnterBootFailure = 7604,
  FirmwareUpdateLimitOneDevice = 7605,
  FirmwareDowngradeNotAllowed = 7606,
  UseDesktopToUpdateFirmware = 7607,
  NewFirmwareUnRelease = 7608,
  NewFirmwareForceUpdate = 7609,
  DefectiveFirmware = 7610,
  EmmcFileWriteFirmwareError = 7611,
  CheckDownloadFileError = 7612,
  FileAlreadyExists = 7613,
}
