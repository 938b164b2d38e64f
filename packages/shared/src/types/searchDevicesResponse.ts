import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import type { SearchDevice } from './searchDevice'

/** Of one search. Its failure is told, not thrown. */
export type SearchDevicesResponse =
  | { success: true; payload: SearchDevice[] }
  | { success: false; payload: HardwareErrorPayload }
