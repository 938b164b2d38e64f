/** Which of several addresses a hardware device shows for comparison. */
export enum EConfirmOnDeviceType {
  EveryItem = 'EveryItem',
  LastItem = 'LastItem',
}
