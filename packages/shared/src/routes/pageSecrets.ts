import { bytesToHex, randomBytes } from '@noble/hashes/utils.js'

/** Stands for a secret in a page's parameters. */
export type SecretHandle = `secret:${string}`

// A page's parameters may end up in the address bar, the browser's history and a log; memory doesn't.
const secrets = new Map<SecretHandle, string>()

function keep(secret: string): SecretHandle {
  // Random, so that a page restored after a restart never finds another page's secret.
  const handle: SecretHandle = `secret:${bytesToHex(randomBytes(16))}`
  secrets.set(handle, secret)
  return handle
}

/** Secrets (phrases, keys, pairing codes) that one page hands to the next. Who keeps one drops it when its flow ends. */
export const pageSecrets = {
  keep,
  read: (handle: SecretHandle): string | undefined => secrets.get(handle),
  drop: (handle: SecretHandle): void => void secrets.delete(handle),
}
