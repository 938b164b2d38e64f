/*
 * Reads a file through the platform and turns its bytes into base64, logging the outcome before it
 * decides whether to fail.
 */
import { platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { ImageLogFn } from './ImageLogFn'

/** The content of one of the app's files as base64. */
export async function getRNLocalImageBase64({
  uri,
  logFn,
}: {
  uri: string
  logFn?: ImageLogFn
}): Promise<string> {
  const errors: string[] = []
  let base64 = ''
  try {
    base64 = bytesHelpers.bytesToText(await platform.files.readBytes(uri), 'base64')
  } catch (error) {
    // The failure is only noted here, so that the log lines below are still written.
    errors.push('readBytes failed', error instanceof Error ? error.message : '')
  }
  logFn?.('getRNLocalImageBase64 errors', errors.join('  |||   '))
  logFn?.('getRNLocalImageBase64 uris', uri)
  logFn?.('getRNLocalImageBase64 base64', base64)
  // An empty file ends here too, since no bytes give an empty text.
  if (!base64) throw new KelvraLocalError('getRNLocalImageBase64 failed')
  return base64
}
