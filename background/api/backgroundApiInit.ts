/*
 * Builds the background, whose constructor also starts the bootstrap service.
 */
import { BackgroundApi } from './BackgroundApi'

export const backgroundApiInit = (): BackgroundApi => new BackgroundApi()
