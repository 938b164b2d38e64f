import type { DBWallet } from '@shared/types/dbWallet'

/** The backup card that is reached over NFC. */
export enum ELyskaCardRoutes {
  LyskaCardHome = 'LyskaCardHome',
  LyskaCardSelectWallet = 'LyskaCardSelectWallet',
}

export type LyskaCardParamList = {
  [ELyskaCardRoutes.LyskaCardHome]: undefined
  [ELyskaCardRoutes.LyskaCardSelectWallet]: {
    onPick: (wallet: DBWallet) => void
    /** Called in any case when the page is closed. */
    onLeave?: () => void
  }
}
