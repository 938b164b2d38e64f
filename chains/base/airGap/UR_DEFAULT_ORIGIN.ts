import { WALLET_CONNECT_CLIENT_NAME } from '@shared/constants/walletConnect'

/** Who asks for a signature, where the caller doesn't say. */
export const UR_DEFAULT_ORIGIN = WALLET_CONNECT_CLIENT_NAME
