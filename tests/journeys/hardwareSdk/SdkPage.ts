/*
 * Types the one window global through which the hardware SDK page and the journeys driving it
 * meet.
 */
import type { initCore } from '@hardware-sdk/core/initCore'
import type { TransportDescriptor } from '@hardware-sdk/core/transport/Transport'

declare global {
  interface Window {
    /** What journeys use of the page. */
    hardware: {
      sdk: Awaited<ReturnType<typeof initCore>>
      search: () => Promise<TransportDescriptor[]>
      openDevice: () => void
    }
  }
}
