/** Chains that air-gap devices know by another name than their implementation's. */
export const UR_IMPL_TO_DEVICE_CHAIN_MAP: Readonly<Record<string, string>> = {}
