import type { MethodDevice } from '../frame/MethodDevice'

/** Older firmware has shorter names for the same messages. */
export const getMessageSuffix = ({ messageVersion }: MethodDevice): '' | 'Kelvra' =>
  messageVersion === 'v1' ? '' : 'Kelvra'
