/*
 * Raises a counter by one, say from 3 to 4, so that whoever watches it sees a change and can load
 * the list again.
 */
import { onboardingCloudBackupListRefreshAtom } from '@background/states/atoms'

export const refreshBackupList = () => onboardingCloudBackupListRefreshAtom.set((count) => count + 1)
