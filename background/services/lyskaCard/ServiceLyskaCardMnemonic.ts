import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

/** Turns a phrase into what a backup card keeps, and back. */
export class ServiceLyskaCardMnemonic extends ServiceBase {
  @backgroundMethod()
  async encodeMnemonic(phrase: string): Promise<string> {
    const { encodeMnemonic } = await import('./encodeMnemonic')
    return encodeMnemonic(phrase)
  }

  @backgroundMethod()
  async decodeMnemonic(payload: string): Promise<string> {
    const { decodeMnemonic } = await import('./decodeMnemonic')
    return decodeMnemonic(payload)
  }
}
