import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import type { InitConfig } from '@/api/initConfig'

/** What pages read before the site has answered. */
const defaults: InitConfig = {
  website_name: '',
  website_logo: '',
  logo: '',
  is_logo: true,
  login_page_logo: '',
  shop_phone: '',
  weixin: '',
  url_link_white: [],
  user_popup: 1,
  login_set: {
    mobile: {},
    email: {},
    weixin: {},
    qy_weixin: {},
    mobile_password: {},
    mobile_onclick: {},
    dingding: {},
    apple_id: {},
    weixin_scaning: {},
  },
  is_invite: 0,
  need_invite: 0,
  code_site: '0',
  first_setting: true,
  channel_first_page_open: 0,
  recommend_at: 0,
  channel_edit_page_open: 0,
  forum_admin_one: '',
  forum_admin_two: '',
  community: { id: 0, forum_name: '版块', user_name: '酋长', threshold: 10 },
  forum_num_limit: 1,
  forum_content_limit: 500,
  forum_product_limit: 5,
  weibo_store_limit: '1',
  video_title: '10',
  video_content: '500',
  video_size: '50',
  tencent_video_is_open: true,
  xcx_video: 1,
  share_title: '',
  share_content: '',
  share_picture: '',
  share_suffix: '',
  pay_set: [],
  shop: 0,
}

/** What the site's operator has set. */
export const useInit = defineStore('init', () => {
  const config = ref<InitConfig>({ ...defaults })
  return {
    config,
    /** Payment switches by type. */
    getPaySetting: computed(() =>
      Object.fromEntries(config.value.pay_set.map(({ type, status }) => [type, status])),
    ),
    getXcxVideoSetting: computed(() => config.value.xcx_video),
  }
})
