/** What a picture is on a hardware device. */
export enum ResourceType {
  WallPaper = 'WallPaper',
  Nft = 'Nft',
}
