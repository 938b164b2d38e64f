/** What a signed transaction was for, as the signature records tell it. */
export enum ETransactionType {
  SEND = 'send',
  APPROVE = 'approve',
  SWAP = 'swap',
  EARN = 'earn',
  CONTRACT_INTERACTION = 'contractInteraction',
}
