export enum ETokenListSortType {
  Name = 'name',
  Price = 'price',
  Value = 'value',
}

/** What the user did to a token's place in the list. */
export enum ECustomTokenStatus {
  Hidden = 'hidden',
  Custom = 'custom',
}
