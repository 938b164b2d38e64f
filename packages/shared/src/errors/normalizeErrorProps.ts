import type { ETranslations } from '@shared/locale/ETranslations'
import type { ErrorInput, ErrorProps } from './ErrorProps'
import { readErrorFields } from './readErrorFields'

type ErrorDefaults = {
  defaultMessage?: string
  defaultKey?: ETranslations
  defaultAutoToast?: boolean
  /** The user sees the default message too, after the text of the key. */
  alwaysAppendDefaultMessage?: boolean
}

function toProps(input: ErrorInput | undefined): ErrorProps {
  if (typeof input === 'string') return { message: input }
  // What a library says stays with developers, whichever error it is carried on in.
  return input instanceof Error ? { showsMessage: false, ...readErrorFields(input) } : (input ?? {})
}

/** Fills what the caller left open with the class's defaults. */
export function normalizeErrorProps(input: ErrorInput | undefined, defaults: ErrorDefaults = {}): ErrorProps {
  const { defaultMessage, defaultKey, defaultAutoToast = false, alwaysAppendDefaultMessage } = defaults
  const props = toProps(input)
  return {
    message: props.message || defaultMessage,
    key: props.key || defaultKey,
    info: props.info,
    autoToast: props.autoToast ?? defaultAutoToast,
    code: props.code,
    data: props.data,
    payload: props.payload,
    requestId: props.requestId,
    disableFallbackMessage: props.disableFallbackMessage,
    showsMessage: props.showsMessage ?? (!props.key && Boolean(props.message)),
    appendedMessage: alwaysAppendDefaultMessage ? defaultMessage : props.appendedMessage,
  }
}
