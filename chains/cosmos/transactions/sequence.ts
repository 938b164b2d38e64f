import { readDirectSignDoc, TransactionWrapper } from './TransactionWrapper'

/** The account's number for the transaction. Each is used once, and none before the one below it. */
export const getSequence = ({ signDoc }: TransactionWrapper): number =>
  Number(
    'msgs' in signDoc
      ? signDoc.sequence
      : (readDirectSignDoc(signDoc).authInfo.signerInfos[0]?.sequence ?? 0),
  )

/** What a site built keeps the number that the site gave it. */
export function setSequence({ signDoc, msg }: TransactionWrapper, sequence: number): TransactionWrapper {
  if (!msg || !('msgs' in signDoc)) return new TransactionWrapper(signDoc, msg)
  return new TransactionWrapper({ ...signDoc, sequence: String(sequence) }, msg)
}
