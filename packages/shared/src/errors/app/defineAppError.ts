import type { ETranslations } from '@shared/locale/ETranslations'
import type { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import type { ErrorInfo, ErrorInput } from '../ErrorProps'
import { KelvraAppError } from '../KelvraAppError'
import { normalizeErrorProps } from '../normalizeErrorProps'

type AppErrorRow = {
  message: string
  key?: ETranslations
  autoToast?: boolean | 'always'
  className?: EKelvraErrorClassNames
  /** Where `name` tells the class too. */
  name?: EKelvraErrorClassNames
  /** Names the caller's values as the text does. */
  toInfo?: (info: Partial<ErrorInfo>) => Partial<ErrorInfo>
}

/** The base of one app error: its defaults, which callers may replace, and its fixed fields. */
export function defineAppError(row: AppErrorRow): new (input?: ErrorInput) => KelvraAppError {
  return class extends KelvraAppError {
    constructor(input?: ErrorInput) {
      const props = normalizeErrorProps(input, {
        defaultMessage: row.message,
        defaultKey: row.key,
        defaultAutoToast: row.autoToast === true,
      })
      super(row.toInfo ? { ...props, info: withoutMissing(row.toInfo(props.info ?? {})) } : props)
      if (row.className) this.className = row.className
      if (row.name) this.name = row.name
      if (row.autoToast === 'always') this.autoToast = true
    }
  }
}

function withoutMissing(info: Partial<ErrorInfo>): ErrorInfo {
  const values: ErrorInfo = {}
  for (const [name, value] of Object.entries(info)) if (value !== undefined) values[name] = value
  return values
}
