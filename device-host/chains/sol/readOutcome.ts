/*
 * Reads from a result of the machine whether it failed, with its fee, logs and compute units. Logs
 * and units come from the metadata, while fee and error are cut out of the printed text by
 * patterns. The error's text then becomes the nested value and the sentence that a node would
 * give.
 */
import type { FailedTransactionMetadata, TransactionMetadata } from 'litesvm'

export type Failure = {
  /** In the form of the node's answers, such as "BlockhashNotFound". */
  err: unknown
  /** In the words of the node. */
  message: string
}

export type Outcome = {
  failure?: Failure
  /** In lamports. */
  fee: bigint
  logs: string[]
  unitsConsumed: number
}

const messages: Partial<Record<string, string>> = {
  AccountNotFound: 'Attempt to debit an account but found no record of a prior credit.',
  AlreadyProcessed: 'This transaction has already been processed',
  BlockhashNotFound: 'Blockhash not found',
  InsufficientFundsForFee: 'Insufficient funds for fee',
  InvalidAccountForFee: 'This account may not be used to pay transaction fees',
  ProgramAccountNotFound: 'Attempt to load a program that does not exist',
  SignatureFailure: 'Transaction did not pass signature verification',
}

/**
 * A name without a sentence of its own serves as the message too.
 */
export const nameFailure = (name: string): Failure => ({ err: name, message: messages[name] ?? name })

/** From the machine's own notation: "InstructionError(0, Custom(1))", "InsufficientFundsForRent { account_index: 1 }". */
const readFailure = ({ text, logs }: { text: string; logs: string[] }): Failure => {
  // "InstructionError(0, Custom(1))" gives { InstructionError: [0, { Custom: 1 }] }. Without an
  // inner number the name stands alone, as in [0, "InvalidArgument"].
  const [, index, name, code] = /^InstructionError\((\d+), (\w+)(?:\((\d+)\))?/.exec(text) ?? []
  if (name) {
    // When programs call each other, each one logs its failure from the inside out, so the last
    // such line is the outermost program's.
    const reason = logs.findLast((line) => line.includes(' failed: '))?.replace(/^.*? failed: /, '')
    return {
      err: { InstructionError: [Number(index), code ? { [name]: Number(code) } : name] },
      message: `Error processing Instruction ${index}: ${reason ?? name}`,
    }
  }
  const [, rentName, account] = /^(\w+) \{ account_index: (\d+) \}/.exec(text) ?? []
  if (!rentName) return nameFailure(text)
  return {
    err: { [rentName]: { account_index: Number(account) } },
    message: `Transaction results in an account (${account}) with insufficient funds for rent`,
  }
}

/** The machine tells fee and error only in its description of a result. */
export const readOutcome = (result: TransactionMetadata | FailedTransactionMetadata): Outcome => {
  const meta = 'meta' in result ? result.meta() : result
  const logs = meta.logs()
  const text = result.toString()
  const [, failed] =
    /^FailedTransactionMetadata\(FailedTransactionMetadata \{ err: (.*?), meta: /.exec(text) ?? []
  // The last one: programs may log anything.
  const [, fee = '0'] = /.*, fee: (\d+)/s.exec(text) ?? []
  // The pattern for the error fits only a failed result, so after a success there is no failure
  // key at all.
  return {
    ...(failed && { failure: readFailure({ text: failed, logs }) }),
    fee: BigInt(fee),
    logs,
    unitsConsumed: Number(meta.computeUnitsConsumed()),
  }
}
