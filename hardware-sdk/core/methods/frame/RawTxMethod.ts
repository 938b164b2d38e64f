/*
 * Has the device sign raw transaction bytes given as hex: the inherited `init` checks the
 * parameters and reads the path, then `sign` sends `request` and returns the answer with its
 * signature.
 */
import { SignMethod } from './SignMethod'
import type { ParamRule } from './validateParams'
import { validateResult } from './validateResult'

type Chain = 'Algorand' | 'Alephium' | 'Cosmos' | 'Near' | 'Starcoin' | 'Ton' | 'Tron'

/**
 * A subclass that overrides `rules` replaces the whole list and has to name this rule again.
 */
export const rawTxRule: ParamRule = { name: 'rawTx', type: 'hexString', required: true }

/** For transactions that the device gets as the bytes that a signature covers. */
export abstract class RawTxMethod<Result, Options extends object = object> extends SignMethod<
  { path: string | number[]; rawTx: string } & Options,
  Result
> {
  protected override readonly rules: readonly ParamRule[] = [rawTxRule]

  /** What every chain's question begins with. */
  protected get request(): { address_n: number[]; raw_tx: string } {
    return { address_n: this.address_n, raw_tx: this.payload.rawTx }
  }

  protected async sign(chain: Chain): Promise<{ signature: string }> {
    const { message } = await this.typedCall(`${chain}SignTx`, `${chain}SignedTx`, this.request)
    // Throws on a null or undefined signature, which is why the answer can be returned with
    // `signature` as a plain string.
    validateResult(message, ['signature'])
    return message
  }
}
