/** Why a device is called. It decides whether the user may be bothered, and how the device is reached. */
export enum EHardwareCallContext {
  USER_INTERACTION = 'USER_INTERACTION',
  USER_INTERACTION_NO_BLE_DIALOG = 'USER_INTERACTION_NO_BLE_DIALOG',
  SILENT_CALL = 'SILENT_CALL',
  BACKGROUND_TASK = 'BACKGROUND_TASK',
  SDK_INITIALIZATION = 'SDK_INITIALIZATION',
  UPDATE_FIRMWARE = 'UPDATE_FIRMWARE',
}
