import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { decodeMnemonic } from './decodeMnemonic'
import { encodeMnemonic } from './encodeMnemonic'

/** Turns a phrase into what a backup card keeps, and back. */
export class ServiceLyskaCardMnemonic extends ServiceBase {
  @backgroundMethod()
  encodeMnemonic(phrase: string): Promise<string> {
    return encodeMnemonic(phrase)
  }

  @backgroundMethod()
  decodeMnemonic(payload: string): Promise<string> {
    return decodeMnemonic(payload)
  }
}
