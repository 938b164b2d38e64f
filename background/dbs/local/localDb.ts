/*
 * Runs two checks of the environment, then creates the database object that its importers share.
 */
import { ensureRunOnBackground } from '@shared/helpers/ensureRunOnBackground'
import { ensureRunOnNative } from '@shared/helpers/ensureRunOnNative'
import { createLocalDb } from './createLocalDb'

ensureRunOnBackground()
ensureRunOnNative()

export const localDb = createLocalDb()
