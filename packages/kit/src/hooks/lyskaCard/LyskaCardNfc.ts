/*
 * Binds the card code to the platform's NFC once, when the module loads.
 */
import { platform } from '@platform/index'
import { createLyskaCardNfc } from './createLyskaCardNfc'

export const LyskaCardNfc = createLyskaCardNfc({ nfc: platform.nfc })
