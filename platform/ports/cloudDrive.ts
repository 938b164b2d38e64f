/** `id` never changes, and nobody else has it. */
export type CloudDriveUser = { id: string; email: string }

/** The user's own Google Drive: who is signed in. All else is the drive's HTTP interface. */
export type CloudDrive = {
  isSupported: () => Promise<boolean>
  getUser: () => Promise<CloudDriveUser | undefined>
  /** False when the user leaves. A simulated drive has no page to sign in at, so the app asks for it. */
  signIn: (options: {
    chooseTestAccount: (accounts: CloudDriveUser[]) => Promise<CloudDriveUser | undefined>
  }) => Promise<boolean>
  signOut: () => Promise<void>
  /** Another one than the drive has `refused`. Nothing once the user has to sign in again. */
  getAccessToken: (options?: { refused?: string }) => Promise<string | undefined>
}
