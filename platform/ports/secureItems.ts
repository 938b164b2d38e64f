/** Small secrets that survive restarts and are never stored in the clear. */
export type SecureItems = {
  isSupported: boolean
  get: (name: string) => Promise<string | undefined>
  set: (args: { name: string; value: string }) => Promise<void>
  remove: (name: string) => Promise<void>
}
