package app.ovra.steps

import android.app.Activity
import android.content.Intent
import android.net.Uri
import android.os.Bundle

/** Opened by the privacy link of Health Connect's permission dialog. Shows the privacy screen. */
class PrivacyLink : Activity() {
  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    val screen = Intent(Intent.ACTION_VIEW, Uri.parse("ovra://settings/privacy"))
    startActivity(screen.setPackage(packageName))
    finish()
  }
}
