import { ELockDuration } from '@shared/enums/lockDuration'

const disallowed = [ELockDuration.Hour4, ELockDuration.Never].map(Number)

/** Too long for an app that holds what the user syncs. In minutes. */
export const isAutoLockValueNotAllowed = (duration: number): boolean => disallowed.includes(duration)
