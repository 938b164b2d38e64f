/*
 * Has the device sign a hex message: the inherited `init` checks the parameters and reads the
 * path, after which `sign` sends `request` and hands back the answer once it holds a signature.
 */
import { SignMethod } from './SignMethod'
import type { ParamRule } from './validateParams'
import { validateResult } from './validateResult'

type Chain = 'Benfen' | 'Starcoin' | 'Sui'

/** For messages that come as hex. */
export abstract class HexMessageMethod<Result, Options extends object = object> extends SignMethod<
  { path: string | number[]; messageHex: string } & Options,
  Result
> {
  /**
   * An override replaces this whole list, so one with more rules has to repeat `messageHex`.
   */
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'messageHex', type: 'hexString', required: true },
  ]

  /** What every chain's message begins with. */
  protected get request(): { address_n: number[]; message: string } {
    return { address_n: this.address_n, message: this.payload.messageHex }
  }

  protected async sign(chain: Chain): Promise<{ signature: string }> {
    // The chain's name makes both message names: 'Sui' sends SuiSignMessage and expects
    // SuiMessageSignature.
    const { message } = await this.typedCall(`${chain}SignMessage`, `${chain}MessageSignature`, this.request)
    validateResult(message, ['signature'])
    return message
  }
}
