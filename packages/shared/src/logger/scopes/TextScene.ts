/*
 * Each method unwraps the info string from its argument and returns the bare text; only the
 * declared level differs.
 */
import { BaseScene, LogToLocal } from '../base'

/** For flows that word their own lines. */
export class TextScene extends BaseScene {
  @LogToLocal() info({ info }: { info: string }) {
    return info
  }

  @LogToLocal({ level: 'warn' }) warn({ info }: { info: string }) {
    return info
  }

  @LogToLocal({ level: 'error' }) error({ info }: { info: string }) {
    return info
  }
}
