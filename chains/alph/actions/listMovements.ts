import { EAlphTxType } from '../transactions/encodedTx'
import type { AlphDestination, EncodedTxAlph } from '../transactions/encodedTx'
import { readUnsignedTx } from '../transactions/readUnsignedTx'

/** What leaves the account, by recipient. A contract that isn't there yet, or that a script calls, has no address. */
export function listMovements({ type, params }: EncodedTxAlph): AlphDestination[] {
  const handOver = (attoAlphAmount = '0', tokens: AlphDestination['tokens'] = []) =>
    attoAlphAmount === '0' && tokens.length === 0 ? [] : [{ address: '', attoAlphAmount, tokens }]
  switch (type) {
    case EAlphTxType.Transfer:
      return params.destinations
    case EAlphTxType.DeployContract:
      return handOver(params.initialAttoAlphAmount, params.initialTokenAmounts)
    case EAlphTxType.ExecuteScript:
      return handOver(params.attoAlphAmount, params.tokens)
    case EAlphTxType.UnsignedTx:
      return readUnsignedTx(params.unsignedTx).fixedOutputs.filter(
        // What is locked for long may be lost.
        ({ address, lockTime = 0 }) => address !== params.signerAddress || lockTime > 0,
      )
  }
}

/**
 * A site's script may take all that the transaction's coins hold, whatever else is told of it. What a new contract does
 * with its coins, nobody can tell either.
 */
export const checkRunsScript = ({ type, params }: EncodedTxAlph): boolean =>
  type === EAlphTxType.ExecuteScript ||
  type === EAlphTxType.DeployContract ||
  (type === EAlphTxType.UnsignedTx && readUnsignedTx(params.unsignedTx).scriptOpt !== undefined)
