export type CloudDrive = {
  isSupported: () => Promise<boolean>
  signIn: () => Promise<void>
}
