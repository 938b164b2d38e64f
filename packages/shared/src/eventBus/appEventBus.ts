import type { AppEventPayloads } from './AppEventPayloads'
import { createEventBus } from './createEventBus'

/** The one channel on which services and screens tell each other what happened. */
export const appEventBus = createEventBus<AppEventPayloads>({
  // Thrown outside the emitter's call, so the app's global error handler gets it.
  onListenerError: (error) => {
    throw error
  },
})
