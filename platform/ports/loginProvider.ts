/** What a provider that mails nothing would have mailed. */
export type SimulatedEmail = { to: string; code: string }

/** An outside service at which a user signs in with a code from an e-mail. It remembers who is signed in. */
export type LoginProvider = {
  sendCode: (args: { email: string }) => Promise<{ simulatedEmail?: SimulatedEmail }>
  /** False for a wrong or outdated code. */
  signIn: (args: { email: string; code: string }) => Promise<boolean>
  getUser: () => Promise<{ id: string; email: string } | undefined>
  /** Proves to the membership server who is signed in. */
  getAccessToken: () => Promise<string | undefined>
  signOut: () => Promise<void>
}
