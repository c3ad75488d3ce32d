export {GroupMemberAvatar, GroupMemberName} from './GroupMember';
export {GroupPostActionButtons} from './GroupPostActionButtons';
export {GroupPostContent} from './GroupPostContent';
export {GroupPostMedia, GroupPostSupportedMedia, POST_MEDIA_MAX_HEIGHT} from './GroupPostMedia';
export {GroupPostMentionBody} from './GroupPostMentionBody';
export {PostContentSkeleton} from './PostContentSkeleton';
export {ReactionButton} from './ReactionButton';
export {useOpenMember} from './useOpenMember';
