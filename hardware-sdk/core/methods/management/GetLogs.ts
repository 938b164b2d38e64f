/*
 * Formats each log record as one string, with the time in ISO form and the parts of the message
 * joined by spaces; no device is needed.
 */
import { getLogRecords } from '../../log/coreLog'
import { ManagementMethod } from './ManagementMethod'

/** What the SDK did lately, line by line. */
export class GetLogs extends ManagementMethod<object, string[]> {
  override useDevice = false

  run = async () =>
    getLogRecords().map(({ timestamp, level, prefix, message }) => {
      const time = new Date(timestamp).toISOString()
      return `[${time}] ${level.toUpperCase()} ${prefix}: ${message.join(' ')}`
    })
}
