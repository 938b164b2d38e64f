import type { appEventBus } from '@shared/eventBus/appEventBus'
import type { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { MockInstance } from 'vitest'

/** What was told under these names. The tests of a worker share the bus, and earlier backgrounds still talk. */
export const listEvents = (
  emit: MockInstance<typeof appEventBus.emit>,
  ...names: `${EAppEventBusNames}`[]
): unknown[][] => emit.mock.calls.filter(([name]) => names.includes(name))
