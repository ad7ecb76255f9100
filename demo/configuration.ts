/** What the operator of the site has switched on and how they word it. */
export const siteConfiguration = () => ({
  website_name: '揽亭社区',
  login_set: [
    { sign: 'mobile', status: 1 },
    { sign: 'mobile_password', status: 1, is_register: 1 },
    { sign: 'email', status: 1, is_register: 1 },
  ],
  tourist_visit: 1,
})
