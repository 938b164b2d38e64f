import type { Platform } from '@platform/index'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { readErrorFields } from '@shared/errors/readErrorFields'

/** A longer line quotes somebody. */
const longestFrame = 1000
const isFrame = (line: string): boolean =>
  line.length <= longestFrame && /^at .*:\d+:\d+\)?$|@.+:\d+:\d+$/.test(line)

/** Where in the code it happened. */
function getFrames(error: unknown): string[] {
  const { message, stack } = error instanceof Error ? error : {}
  if (!stack) return []
  const lines = (message ? stack.replace(message, '') : stack).split('\n')
  return lines.map((line) => line.trim()).filter(isFrame)
}

/** Tells the developers of faults. A lost report is no reason to disturb anybody. */
export function createErrorReporter({
  url,
  requests,
  device,
}: {
  url: string
  requests: Pick<Platform['requests'], 'send'>
  device: Pick<Platform['device'], 'build' | 'facts'>
}) {
  return {
    captureException: (error: unknown): void => {
      if (errorHelpers.isAutoPrintIgnored(error)) return
      const { className, code, key } = readErrorFields(error)
      const { osName, osVersion } = device.facts
      // No message: one may quote what the user typed, a recovery phrase or a key.
      const report = {
        name: className ?? (error instanceof Error ? error.name : typeof error),
        code,
        key,
        frames: getFrames(error),
        build: device.build,
        system: { osName, osVersion },
        time: Date.now(),
      }
      const headers = { 'content-type': 'application/json' }
      const body = JSON.stringify(report)
      requests.send({ url, method: 'POST', headers, body, timeoutMs: 10_000 }).catch(() => undefined)
    },
  }
}
