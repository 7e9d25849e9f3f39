package app.ovra.steps

import android.app.Activity
import android.content.Intent
import android.net.Uri
import android.os.Bundle

/** Where Health Connect asks people for their steps, its link to our privacy policy opens this. */
class PrivacyLink : Activity() {
  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    val screen = Intent(Intent.ACTION_VIEW, Uri.parse("ovra://settings/privacy"))
    startActivity(screen.setPackage(packageName))
    finish()
  }
}
